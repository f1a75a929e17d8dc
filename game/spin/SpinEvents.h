#pragma once

#include "framework/Event.h"

namespace game {

struct OnDailySpinStartEvent : framework::IEvent {};
struct OnDailySpinStopEvent : framework::IEvent {};
struct UnlockDailySpinEvent : framework::IEvent {};

}  // namespace game
