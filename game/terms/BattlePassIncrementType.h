#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// What the player earns medals for.
enum class BattlePassIncrementType {
  UNLOCK_NODE = 0,
  CAR_PICK_UP = 1,
  HIRE_WORKER = 2,
  UNLOCK_STORE = 3,
};

}  // namespace game
