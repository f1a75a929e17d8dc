#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Object.h"
#include "framework/Event.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/TargetPackType.h"

namespace engine {
class SceneObject;
}

namespace game {

struct OnClaimCashEvent : framework::IEvent {};
struct OnMenuSpendGemsEvent : framework::IEvent {};
struct OnClaimItemEvent : framework::IEvent {};
struct OnClaimGemsEvent : framework::IEvent {};
struct LiveEventStartEvent : framework::IEvent {};

// The player looks for more of a currency, which the shop sells.
struct OnMoreWantedEvent : framework::IEventWithData {
  TargetPackType Page{};
  engine::Callback<> Shown;
  engine::Callback<> Closed;
};

struct OnCurrencyUpdated : framework::IEventWithData {
  int initAmount = 0;
  int targetAmount = 0;
  bool IsNoAnim = false;
  CurrencyType type{};
};

struct OnResourceCollected : framework::IEventWithData {
  int itemId = 0;
  engine::Ref<engine::SceneObject> obj;
  int amount = 0;
};

struct OnShowingTutorialMask : framework::IEventWithData {
  bool IsShowing = false;
};

struct OnNanoTokenPopupVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct SetGahcaResultNanoTokenVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct OnCurrencyHitCurrencyUiEvent : framework::IEventWithData {
  game::CurrencyType CurrencyType{};
};

struct OnCurrencyMoveToBarEvent : framework::IEventWithData {
  game::CurrencyType CurrencyType{};
};

struct CollectCurrencyAnimationEvent : framework::IEventWithData {
  bool IsStart = false;
  game::CurrencyType CurrencyType{};
};

struct CurrencyCollectAnimEvent : framework::IEventWithData {
  bool b_SetInteractable = false;
};

struct UpdateCurrencyUiText : framework::IEventWithData {
  CurrencyType targetType{};
};

struct OnEnergyRecoverTimeUpdate : framework::IEventWithData {
  engine::TimeSpan remainTime;
};

}  // namespace game
