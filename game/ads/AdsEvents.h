#pragma once

#include <string>

#include "framework/Event.h"
#include "game/terms/IapState.h"

namespace game {

// ---- from elsewhere in the game
struct OnPlaceObjectEvent : framework::IEvent {};  // the player has put a good where it belongs
struct OnUpdateRvToggle : framework::IEvent {};    // he wants to be offered videos, or doesn't any more

struct OnBoughtIapEvent : framework::IEventWithData {
  bool IsRedeemCredit = false;
};

struct NoAdsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

// ---- from here
struct OnNonAdMultiTaskOutEvent : framework::IEvent {};
// A video was granted, or came to nothing.
struct OnShowRvEvent : framework::IEvent {};
struct OnAdsConfigUpdate : framework::IEvent {};
struct OnAudioAdAvailabilityUpdateEvent : framework::IEvent {};

// A break is over that the game had announced. Whoever pays for it says so in the event, before those hear of
// it who thank the player.
struct OnInterstitialSuccess : framework::IEventWithData {
  int RewardMoney = 0;
  std::string Source;  // what had brought it
};

}  // namespace game
