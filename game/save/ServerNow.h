#pragma once

#include "engine/base/DateTime.h"

namespace game {

// The backend's clock, or the device's until that is known: what timers of offers count by.
engine::DateTime ServerNow();

}  // namespace game
