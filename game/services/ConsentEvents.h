#pragma once

#include "framework/Event.h"

namespace game {

// What the player has decided about his data, or the rules of his country for him. Whoever shows
// advertisements tells it to the networks.
struct OnConsentEvent : framework::IEventWithData {
  bool IsPersonalised = false;
};
struct OnDoNotSellEvent : framework::IEventWithData {
  bool DoNotSell = false;
};
// He has decided: those that were loaded before may not fit any more.
struct OnConsentSettledEvent : framework::IEvent {};
// The start has got so far that there may be advertisements.
struct OnStartAdsEvent : framework::IEvent {};

}  // namespace game
