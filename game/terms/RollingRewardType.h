#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class RollingRewardType {
  Money = 0,
  LargeAmountMoney = 1,
  DoubleIncome = 2,
  MovementSpeed = 3,
  ExtraCustomer = 4,
};

}  // namespace game
