#pragma once

#include "framework/Event.h"

namespace game {

struct OnSoundToggleUpdateEvent : framework::IEvent {};
struct OnClaimNanoTokensEvent : framework::IEvent {};
struct OnSpendNanotokensEvent : framework::IEvent {};
struct OnGachaBoxOpenEvent : framework::IEvent {};
struct OnEquipCustomizationEvent : framework::IEvent {};
struct OnPreviewCustomizationEvent : framework::IEvent {};

}  // namespace game
