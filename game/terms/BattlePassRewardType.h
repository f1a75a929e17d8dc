/*
 * Numbers the kinds of battle pass rewards; NONE is zero, so a value-initialized one names no
 * reward.
 */
#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class BattlePassRewardType {
  NONE = 0,
  CASH = 1,
  GEM = 2,
  SKIP_IT = 3,
  HEAD = 4,
  OUTFIT = 5,
  PET = 6,
  OUTFIT_BOX = 7,
  PET_BOX = 8,
  NANO_TOKEN = 9,
  STACK_UPGRADE = 10,
  MOVE_SPEED = 11,
};

}  // namespace game
