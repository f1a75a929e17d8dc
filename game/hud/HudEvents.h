#pragma once

#include "framework/Event.h"
#include "game/terms/IapState.h"

namespace game {

struct OnPlayNoAdsAnim : framework::IEvent {};
struct OnPlayStarterPackAnim : framework::IEvent {};
struct OnPlayResourcePackAnim : framework::IEvent {};
struct OnPlayBattlePassPremiumAnim : framework::IEvent {};

struct OnBuyStarterPackEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyNoAdsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyResourcePackEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyGemsEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyEnergyEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyRvTicketsEvent : framework::IEventWithData {
  game::IapState IapState{};
  bool IsRedeemCredit = false;
};

struct OnBuyLiveEventEmployeeHatEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

struct OnBuyBattlePassEvent : framework::IEventWithData {
  IapState iapState{};
  bool isRedeemCredit = false;
};

}  // namespace game
