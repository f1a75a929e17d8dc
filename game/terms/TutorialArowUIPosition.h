#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// The side of a button that an arrow stands at and points from.
enum class TutorialArowUIPosition {
  TOP = 0,
  BOTTOM = 1,
  LEFT = 2,
  RIGHT = 3,
  TOP_LEFT = 4,
  TOP_RIGHT = 5,
  BOTTM_LEFT = 6,
  BOTTOM_RIGHT = 7,
};

}  // namespace game
