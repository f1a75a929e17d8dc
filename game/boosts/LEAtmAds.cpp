#include "game/boosts/LEAtmAds.h"

#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/boosts/BoostsEvents.h"
#include "game/liveevents/LiveEventEnergy.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/save/SavedValue.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LEAtmAds> registeredLEAtmAds;
engine::PerRun<engine::Ref<LEAtmAds>> instance;

constexpr double kSecondsBetweenNetworkChecks = 5;
constexpr double kSecondsBetweenChecks = 1;

}  // namespace

LEAtmAds* LEAtmAds::Instance() {
  return instance->Get();
}

void LEAtmAds::OnCreated() {
  *instance = this;
}

void LEAtmAds::OnStart() {
  EventCenter::RegisterEvent<NoAdsEvent>({this, [this](NoAdsEvent&) { CheckActivateAtm(); }});
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &LEAtmAds::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<OnUnlockAtmEvent, &LEAtmAds::CheckActivateAtm>(this);
  EventCenter::RegisterEvent<OnUpdateRvToggle, &LEAtmAds::CheckActivateAtm>(this);
  EventCenter::RegisterEvent<OnEnergyRvRewarded, &LEAtmAds::ResetEnergyRvTimer>(this);
  EventCenter::RegisterEvent<LiveEventEndEvent, &LEAtmAds::OnEventEnd>(this);
  UpdateMoneyText();
  Show(false);
  StartTask(CheckNetwork());
}

// ---- from when on

engine::FrameTask LEAtmAds::CheckNetwork() {
  for (;; co_await engine::Seconds(kSecondsBetweenNetworkChecks)) {
    const bool isThere = HasTicketOrNetwork();
    if (std::exchange(initialized, isThere) == isThere) continue;
    isThere ? CheckActivateAtm() : ResetATM();
  }
}

void LEAtmAds::CheckActivateAtm() {
  if (!initialized || !IsAtmUnlocked()) return;
  ResetATM();
  StartCycle(WaitUntilRested());
}

void LEAtmAds::ResetATM() {
  StopCountDown();
  StopTask(cycle_);
  Show(false);
  stateEnum = StateEnum::First;
  EventCenter::PostEvent(OnATMStatusUpdateEvent{.IsActive = false});
}

void LEAtmAds::OnEnterOverWorld() {
  initialized = false;
  StopAllTasks();
  EventCenter::PostEvent(OnATMStatusUpdateEvent{.IsActive = false});
}

// Whoever still looks around there has no energy any more.
void LEAtmAds::OnEventEnd() {
  OnEnterOverWorld();
  ResetATM();
}

// ---- on and off

// The one that runs may be the caller; it ends by itself.
void LEAtmAds::StartCycle(engine::FrameTask routine) {
  cycle_ = {};
  StartTask(cycle_, std::move(routine));
}

engine::FrameTask LEAtmAds::WaitUntilRested() {
  while (LiveEventEnergy::TimeUntilNextVideo() > engine::TimeSpan())
    co_await engine::Seconds(kSecondsBetweenChecks);
  StartCycle(Activate());
}

engine::FrameTask LEAtmAds::WaitForVideo() {
  while (NoTicketsAndNoInternetOrRv()) co_await engine::Seconds(kSecondsBetweenChecks);
  StartCycle(Activate());
}

engine::FrameTask LEAtmAds::Activate() {
  if (NoTicketsAndNoInternetOrRv()) {
    StartCycle(WaitForVideo());
    co_return;
  }
  Show(true);
  stateEnum = StateEnum::Countdown;
  EventCenter::PostEvent(OnATMStatusUpdateEvent{.IsActive = true});
  if (!IsPlayerIn()) co_return;
  atmCanvas->ScaleUp();
  BeginCountDown();
}

engine::FrameTask LEAtmAds::Deactivate() {
  stateEnum = StateEnum::NextRv;
  Show(false);
  EventCenter::PostEvent(OnATMStatusUpdateEvent{.IsActive = false});
  co_await WaitUntilRested();
}

void LEAtmAds::ResetEnergyRvTimer() {
  StopTask(cycle_);
  StopCountDown();
  StartCycle(Deactivate());
}

// ---- what it has

int LEAtmAds::RewardAmount() const {
  return GameConfigTable::LiveEventEnergyRvRewardAmount();
}

RvPurchase LEAtmAds::Reward() const {
  const int energy = RewardAmount();
  return {.Source = "Reward_ATM",
          .ItemType = "coin",
          .ItemId = "atm_reward",
          .Ticket = {{"Reward_LEAtm", engine::EnumText(CurrencyType::Energy), "LEAtm_reward"}},
          .Log =
              [energy](IAPLoggingState state, const std::string& error) {
                Localytics::Log_LTVIncome(state, RewardType::Energy, "LEAtm_reward", CurrencyType::Energy,
                                          energy, "Reward_LEAtm", error);
              },
          .Grant =
              [energy] {
                LiveEventManager::Instance().ChangeEnery(energy, false, true);
                LiveEventEnergy::OnVideoRewarded();
                EventCenter::PostEvent<OnClaimCashEvent>();
              }};
}

void LEAtmAds::OnPaid() {
  LockMenu(false);
  StopTask(cycle_);
  StartCycle(Deactivate());
}

void LEAtmAds::OnFailed() {
  if (NoTicketsAndNoInternetOrRv()) return CheckActivateAtm();
  Show(true);
  if (IsPlayerIn()) BeginCountDown();
}

// ---- the player

void LEAtmAds::OnAreaEntered(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  SetPlayerIn(true);
  if (!initialized || !IsAtmUnlocked() || LiveEventEnergy::TimeUntilNextVideo() > engine::TimeSpan() ||
      WeakDevice::Is() || NoTicketsAndNoInternetOrRv())
    return;
  LockMenu(true);
  BeginCountDown();
}

void LEAtmAds::OnAreaLeft(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  SetPlayerIn(false);
  StopCountDown();
}

}  // namespace game
