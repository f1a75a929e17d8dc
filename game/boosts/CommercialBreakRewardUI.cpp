/*
 * Shows a banner with the sum a commercial break brought, then lets the purse count up to it.
 * Normally the animation drives the steps through the functions listed in Handlers; on a weak
 * device, or if it can't play, a one-second delay calls the last two instead. The player is held
 * from OnSuccess until OnRewardAnimEnd.
 */
#include "game/boosts/CommercialBreakRewardUI.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/AdsEvents.h"
#include "game/popups/BasePopup.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CommercialBreakRewardUI> registeredCommercialBreakRewardUI;

}  // namespace

engine::FieldList<CommercialBreakRewardUI> CommercialBreakRewardUI::Fields() {
  using U = CommercialBreakRewardUI;
  return engine::Fields<&U::moneyText, &U::animator, &U::canvasGroup>();
}
engine::HandlerList CommercialBreakRewardUI::Handlers() {
  using U = CommercialBreakRewardUI;
  return engine::Handlers<&U::PlayBarPulse, &U::UpdateMoneyCallback, &U::OnRewardAnimEnd>();
}

void CommercialBreakRewardUI::OnStart() {
  // Comes before the check of the feature, so the banner is hidden even where it is never used.
  canvasGroup->Alpha = 0;
  if (!EnableFeatureTable::EnableCommercialBreakWithReward()) return;
  EventCenter::RegisterEvent<OnInterstitialSuccess, &CommercialBreakRewardUI::OnSuccess>(this);
}

void CommercialBreakRewardUI::OnDestroyed() {
  // Lets him go if the banner is destroyed before its animation has ended.
  GameJoystick::OnCommercialBreakReward(false);
}

void CommercialBreakRewardUI::OnSuccess(OnInterstitialSuccess& event) {
  if (event.RewardMoney < 1) return;
  GameJoystick::OnCommercialBreakReward(true);
  // Kept in a field, since UpdateMoneyCallback needs it after the event is over.
  rewardMoney = event.RewardMoney;
  moneyText->Text = engine::Format("{0:N0}", rewardMoney);
  EventCenter::PostEvent<OnClaimCashEvent>();
  // When this returns, the rest is up to the animation: unless it calls OnRewardAnimEnd, the
  // player isn't let go until the banner is destroyed.
  if (!WeakDevice::Is() && animator->Play("CommercialBreakReward")) return;
  canvasGroup->Alpha = 1;
  framework::SceneObjectApi::DelayCallback(this, 1, [this] {
    UpdateMoneyCallback();
    OnRewardAnimEnd();
  });
}

void CommercialBreakRewardUI::PlayBarPulse() {
  EventCenter::PostEvent(OnCurrencyMoveToBarEvent{.CurrencyType = CurrencyType::Money});
}

// The store of an event hides the town's purse, and a popup has its own.
void CommercialBreakRewardUI::UpdateMoneyCallback() {
  using Bars = CurrencyUIController;
  // Stays null in the ordinary case, so the bars are touched only in an event's store with no
  // popup open.
  const bool isHidden = SceneLoader::IsLiveEventLevel() && !BasePopup::IsAnyPopupOpened();
  Bars* bars = isHidden ? Bars::Instance() : nullptr;
  // Shown before the count starts, so that he sees it, and put back after it has been asked for.
  if (bars) bars->ShowUI(Bars::moneyUIs, false);
  EventCenter::PostEvent(OnCurrencyHitCurrencyUiEvent{.CurrencyType = CurrencyType::Money});
  const Wallet money = Wallet::Of(CurrencyType::Money);
  // The wallet holds the reward already, so taking it off gives the balance to count from: 340
  // with a reward of 40 starts at 300.
  money.ShowFrom(money.Amount() - rewardMoney);
  if (bars) bars->ResetCurrentUIsOnceSeen();
}

void CommercialBreakRewardUI::OnRewardAnimEnd() {
  GameJoystick::OnCommercialBreakReward(false);
  canvasGroup->Alpha = 0;
}

}  // namespace game
