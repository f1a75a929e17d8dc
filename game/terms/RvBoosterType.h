#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// What a rewarded video gives: a boost for some minutes, or money at once.
enum class RvBoosterType {
  MOVE_MENT_SPEED = 0,
  MONEY_EARNED_FROM_SALES = 1,
  WORKER_SPEED = 2,
  EXTRA_CUSTOMERS = 3,
  MONEY = 4,
  INVALID = 5,
  TYPE_NUM = 6,
};

}  // namespace game
