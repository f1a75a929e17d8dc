#pragma once

#include "framework/Event.h"

namespace game {

struct OnSoundToggleUpdateEvent : framework::IEvent {};
struct OnClaimItemEvent : framework::IEvent {};
struct OnClaimGemsEvent : framework::IEvent {};
struct OnComebackRewardRevealedEvent : framework::IEvent {};
struct OnDailySpinStartEvent : framework::IEvent {};
struct OnDailySpinStopEvent : framework::IEvent {};
struct OnPreviewCustomizationEvent : framework::IEvent {};

}  // namespace game
