#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class UpgradeCategory {
  Player = 0,
  Worker = 1,
  Animal = 2,
  Machine = 3,
};

}  // namespace game
