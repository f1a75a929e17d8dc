#pragma once

#include "framework/Event.h"

namespace game {

struct UnlockDailySpinEvent : framework::IEvent {};

}  // namespace game
