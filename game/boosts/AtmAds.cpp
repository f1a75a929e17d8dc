/*
 * Ties the cash machine to its manager. Two things must come together, a machine that is activated
 * and a player in its area, and either may come first: OnAreaEntered handles the one order and
 * UpdateStatus the other. Both start the count down of AtmMachine, which ends in OnPaid or
 * OnFailed.
 */
#include "game/boosts/AtmAds.h"

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/boosts/AtmManager.h"
#include "game/boosts/BoostsEvents.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/wallet/Income.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<AtmAds> registeredAtmAds;

AtmManager& Manager() {
  return AtmManager::Instance();
}

}  // namespace

void AtmAds::OnStart() {
  // The copy takes over pose and parent. This one leaves before it registers for anything, so the
  // manager never gets to know it.
  if (SceneLoader::IsLiveEventLevel() && eventMachineRef) {
    engine::Blueprint::GetTemplate(eventMachineRef.Key)->Copy(Owner().GetPose(), Owner().Parent());
    return Owner().Destroy();
  }
  EventCenter::RegisterEvent<NoAdsEvent>({this, [this](NoAdsEvent&) { ResetDisplay(); }});
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &AtmAds::StopCountDown>(this);
  EventCenter::RegisterEvent<OnAtmRewardMoneyUpdated, &AtmAds::UpdateMoneyText>(this);
  EventCenter::RegisterEvent<OnATMStatusUpdateEvent>(
      {this, [this](OnATMStatusUpdateEvent&) { UpdateStatus(); }});
  UpdateMoneyText();
  Show(false);
  // UpdateStatus has to follow: if the machine is activated already, its Show brings back what is
  // put away here.
  if (!IsAtmUnlocked()) StayAwayUntilReady();
  UpdateStatus();
  Manager().AddAtm(*this);
}

// ---- what it has

int AtmAds::RewardAmount() const {
  return Manager().RewardMoney();
}

RvPurchase AtmAds::Reward() const {
  // The amount is read once and copied into both callbacks, so that what is logged and what is
  // granted agree even if the manager's amount changes during the film.
  const Income cash{.Source = "Reward_ATM", .ItemId = "atm_reward", .Money = RewardAmount()};
  return {.Source = cash.Source,
          .ItemType = "coin",
          .ItemId = cash.ItemId,
          .Log = [cash](IAPLoggingState state, const std::string& error) { cash.Tell(state, error); },
          .Grant =
              [money = cash.Money] {
                Wallet::Of(CurrencyType::Money).Gain(money);
                EventCenter::PostEvent<OnClaimCashEvent>();
              }};
}

void AtmAds::OnPaid() {
  LockMenu(false);
  Manager().OnAtmReward();
}

void AtmAds::OnFailed() {
  if (NoTicketsAndNoInternetOrRv()) return Manager().OnNothingToPayWith();
  // Shown first, as BeginCountDown refuses a hidden machine. If he still stands there, the wait
  // starts from its beginning.
  Show(true);
  if (IsPlayerIn()) BeginCountDown();
}

// ---- whether it is ready

void AtmAds::UpdateStatus() {
  Show(Manager().IsActivated());
  if (!Manager().IsActivated()) {
    StopCountDown();
    return CountPlayer(false);
  }
  // Whoever came too early is still marked as being in, and gets his count down now without
  // stepping out and in again.
  if (!IsPlayerIn()) return;
  atmCanvas->ScaleUp();
  BeginCountDown();
  CountPlayer(true);
}

void AtmAds::ResetDisplay() {
  StopCountDown();
  Show(false);
}

// ---- the player

void AtmAds::CountPlayer(bool isIn) {
  // The manager hears of changes only: two calls with true make one OnPlayerIn, and leaving a
  // machine that wasn't ready makes no OnPlayerOut.
  if (std::exchange(isCounted_, isIn) == isIn) return;
  isIn ? Manager().OnPlayerIn() : Manager().OnPlayerOut();
}

void AtmAds::OnAreaEntered(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  // Noted even when nothing is ready, because UpdateStatus asks for it later.
  SetPlayerIn(true);
  if (!Manager().IsActivated()) return;
  CountPlayer(true);
  LockMenu(true);
  BeginCountDown();
}

void AtmAds::OnAreaLeft(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  SetPlayerIn(false);
  StopCountDown();
  CountPlayer(false);
}

}  // namespace game
