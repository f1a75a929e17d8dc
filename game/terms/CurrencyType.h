#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// Bits, so that one value can name several currency bars.
enum class CurrencyType {
  Invalid = 0,
  Gem = 1,
  RvTicket = 2,
  Money = 4,
  TalentToken = 8,
  NanoToken = 16,
  Energy = 32,
  LE_money = 64,
  All = 127,
};
constexpr engine::EnumReach ReachOf(CurrencyType) {
  return {.isFlags = true};
}

}  // namespace game
