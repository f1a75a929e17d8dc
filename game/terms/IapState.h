#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// How far a purchase has come.
enum class IapState {
  None = 0,
  Attempt = 1,
  Verify = 2,
  Completed = 3,
  Restored = 4,
  Cancelled = 5,
  Failed = 6,
};

}  // namespace game
