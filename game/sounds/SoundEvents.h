#pragma once

#include "framework/Event.h"

namespace game {

struct OnSoundToggleUpdateEvent : framework::IEvent {};

}  // namespace game
