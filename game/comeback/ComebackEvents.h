#pragma once

#include "framework/Event.h"

namespace game {

struct OnComebackRewardRevealedEvent : framework::IEvent {};

}  // namespace game
