#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class UnlockType {
  Field = 0,
  Stand = 1,
  Machine = 2,
  CashRegister = 3,
  Worker = 4,
  MartExpansion = 5,
  Store = 6,
  HRRoom = 7,
};

}  // namespace game
