#pragma once

#include <memory>

#include "framework/Event.h"
#include "game/terms/IapPuchaseAnimType.h"
#include "game/terms/IapState.h"

namespace game {

struct CustomizeItemData;

struct OnRollingRewardClaimed : framework::IEvent {};
struct UnlockRollingOfferEvent : framework::IEvent {};
struct OnStarterPackExpiredEvent : framework::IEvent {};
struct OnPlayWelcomePackAnim : framework::IEvent {};
struct UpdateStarterPackInfoEvent : framework::IEvent {};
struct UpdateResourcePackInfoEvent : framework::IEvent {};
struct UpdateStarterPackExpireTimeEvent : framework::IEvent {};
struct OnTokenShopRefreshTimmer : framework::IEvent {};
struct CloseIAPStoreEvent : framework::IEvent {};
struct OnIAPPurchaseAnimStartEvent : framework::IEvent {};
struct RefreshIapGachaBtn : framework::IEvent {};
struct OnGetWelcomePackEvent : framework::IEvent {};
struct OnBuyEpicCatEvent : framework::IEvent {};

// For whoever has waited for the game. It is shown as it comes.
struct OnGiftArrivedEvent : framework::IEventWithData {
  int HatId = 0;
};

struct OnIAPPurchaseAnimEndEvent : framework::IEventWithData {
  game::IapPuchaseAnimType IapPuchaseAnimType{};
};

struct OnUpdateNanoTokenEvent : framework::IEventWithData {
  int InitValue = 0;
  int TargetValue = 0;
};

struct OnNanoTokenPurchaseConfirmPopupVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct OnBuyNanoTokenItem : framework::IEventWithData {
  std::shared_ptr<const CustomizeItemData> ItemData;
};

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
