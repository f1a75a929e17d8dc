#pragma once

#include "framework/Event.h"

namespace game {

struct OnSoundToggleUpdateEvent : framework::IEvent {};
struct OnPreviewCustomizationEvent : framework::IEvent {};

}  // namespace game
