#pragma once

#include "framework/Event.h"

namespace game {

struct OnEnergyRvRewarded : framework::IEvent {};
struct LiveEventEndEvent : framework::IEvent {};
struct LiveEventShopEndEvent : framework::IEvent {};
// The player wants to be taken to the entrance of the event.
struct OnWalkToLiveEvent : framework::IEvent {};

}  // namespace game
