#pragma once

#include "game/terms/RollingRewardType.h"

namespace game {

// An amount of money, or the minutes that a boost lasts.
struct RollingRewardInfo {
  RollingRewardType RewardType = RollingRewardType::Money;
  int Value = 0;
};

}  // namespace game
