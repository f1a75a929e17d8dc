#pragma once

#include "engine/base/DateTime.h"
#include "game/save/SavedValue.h"

namespace game {

// The backend's clock, or the device's until that is known: what timers of offers count by.
engine::DateTime ServerNow();

// How long until then, which was `longest` away when it was saved. Who plays on after his clock was put right
// doesn't wait for the years that it was ahead.
engine::TimeSpan TimeUntil(const SavedValue<engine::DateTime>& end, engine::TimeSpan longest);

}  // namespace game
