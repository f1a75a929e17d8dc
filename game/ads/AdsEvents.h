#pragma once

#include "framework/Event.h"
#include "game/terms/IapState.h"

namespace game {

struct OnNonAdMultiTaskOutEvent : framework::IEvent {};
struct OnShowRvEvent : framework::IEvent {};
struct OnAdsConfigUpdate : framework::IEvent {};
struct OnAudioAdAvailabilityUpdateEvent : framework::IEvent {};

struct NoAdsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnInterstitialSuccess : framework::IEventWithData {
  int RewardMoney = 0;
};

}  // namespace game
