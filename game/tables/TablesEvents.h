#pragma once

#include "framework/Event.h"

namespace game {

struct OnItemDataUpdated : framework::IEvent {};
struct OnLiveEventDataUpdated : framework::IEvent {};

}  // namespace game
