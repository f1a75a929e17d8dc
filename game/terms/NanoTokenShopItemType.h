#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class NanoTokenShopItemType {
  Head = 0,
  Outfit = 1,
  Pet = 2,
  TYPE_NUM = 3,
  INVALID = 999,
};
constexpr engine::EnumReach ReachOf(NanoTokenShopItemType) {
  return {.greatest = 3, .alone = {999}};
}

}  // namespace game
