#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// How a hired worker looks.
enum class HRWorkerType {
  A = 0,
  B = 1,
  C = 2,
  D = 3,
};

}  // namespace game
