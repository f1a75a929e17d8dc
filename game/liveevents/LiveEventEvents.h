#pragma once

#include "framework/Event.h"

namespace game {

struct OnEnergyRvRewarded : framework::IEvent {};
struct LiveEventEndEvent : framework::IEvent {};
struct LiveEventShopEndEvent : framework::IEvent {};

}  // namespace game
