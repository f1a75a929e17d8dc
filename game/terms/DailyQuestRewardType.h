#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class DailyQuestRewardType {
  Money = 0,
  RvTicket = 1,
  Gem = 2,
  Invalid = 999,
};
constexpr engine::EnumReach ReachOf(DailyQuestRewardType) {
  return {.greatest = 2, .alone = {999}};
}

}  // namespace game
