#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// What the player is asked to decide.
enum class DecisionType {
  GoCrossPromoStore = 0,
};

}  // namespace game
