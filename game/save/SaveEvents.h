#pragma once

#include "framework/Event.h"

namespace game {

enum class MapName : int;

struct OnChangeMapEvent : framework::IEvent {};
struct OnChangeTownNameEvent : framework::IEvent {};
struct OnChangePlayerNameEvent : framework::IEvent {};
struct OnSwitchPaymentMethod : framework::IEvent {};
struct OnCheckGemPriceBtn : framework::IEvent {};
struct OnUpgradeCountIncrementEvent : framework::IEvent {};
struct OnOutfitDataUpdated : framework::IEvent {};
struct OnPetDataUpdated : framework::IEvent {};

// The save has just reached its file, and is worth a copy.
struct OnGameSavedEvent : framework::IEvent {};

// The player goes on to another store, whose tables count from now on.
struct OnCurrentMapSetEvent : framework::IEventWithData {
  MapName Map{};
};

// The player owns his first pet, which comes out by itself.
struct OnFirstPetEvent : framework::IEventWithData {
  int Id = 0;
};

}  // namespace game
