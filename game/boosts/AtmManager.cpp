/*
 * Times the cash machines through tasks that hand over to one another: a repeated network check
 * starts a delay, the delay starts the cycle, and the cycle swaps between Activate and Deactivate,
 * while WaitForVideo bridges the time when there is nothing to pay with. Each call of SetActivated
 * goes out as an event. The player's calls cut into the cycle: stepping in freezes it, stepping
 * out or a reward starts it again, and nextRvTime tells whether a rest is still due. Init has to
 * run on coming to a store, since the reload events stop the network check.
 */
#include "game/boosts/AtmManager.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsEvents.h"
#include "game/boosts/BoostsEvents.h"
#include "game/boosts/LEAtmAds.h"
#include "game/growth/CashReward.h"
#include "game/progression/ProgressionEvents.h"
#include "game/save/Collections.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Amount.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using engine::Component;
using framework::EventCenter;

constexpr double kSecondsBetweenNetworkChecks = 5;
constexpr double kSecondsBetweenVideoChecks = 1;
constexpr double kSecondsBetweenLooksAtThePlayer = 1;
constexpr int kWithoutEnd = -1;

// Any automatic walk counts, not just one that leads to a machine.
bool IsPlayerOnHisWay() {
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && player->IsAutoPathing();
}

}  // namespace

void AtmManager::Initialize() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &AtmManager::OnCleanReload>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &AtmManager::OnCleanReload>(this);
  // AtmRewardMoney is worked out from the expansions and the ad settings, so the kept sum is
  // renewed when either changes.
  EventCenter::RegisterEvent<OnUpdateExpansionNumEvent, &AtmManager::UpdateRewardMoney>(this);
  EventCenter::RegisterEvent<OnAdsConfigUpdate, &AtmManager::UpdateRewardMoney>(this);
  EventCenter::RegisterEvent<OnUnlockAtmEvent, &AtmManager::InitAtmStatus>(this);
  EventCenter::RegisterEvent<OnUpdateRvToggle, &AtmManager::InitAtmStatus>(this);
  engine::Facts::Add("atm", *this, [this] { return isActivated_ ? "ready" : "dark"; });
  engine::Facts::Add("atm_money", *this, [this] { return std::to_string(rewardMoney_); });
}

// ---- what they give

void AtmManager::UpdateRewardMoney() {
  rewardMoney_ = AtmRewardMoney();
  EventCenter::PostEvent<OnAtmRewardMoneyUpdated>();
}

// Without the new rule the start money counts just as long as no expansion adds anything. With a
// start of 50 and 100 for one expansion, the result is 100 without the rule and 150 with it.
int AtmRewardMoney() {
  const double more = CashReward::OfExpansions(AdConfigTable::AtmMoneyIncrementSingleExpansionStore(),
                                               AdConfigTable::AtmMoneyIncrementTwoExpansionsStore());
  const bool hasStart = EnableFeatureTable::EnableNewAtmRule() || more == 0;
  return CashReward::Worth(ToAmount(more + (hasStart ? AdConfigTable::AtmStartMoney() : 0)));
}

// ---- machines

void AtmManager::AddAtm(AtmAds& atm) {
  AddOnce(mapAtms, engine::Ref(&atm));
}

// Returns before the search when the list is empty, because min_element would then give the end,
// which can't be read. The earlier target stays as it was in that case.
void AtmManager::FindTargetAtm() {
  std::erase_if(mapAtms, [](const engine::Ref<AtmAds>& atm) { return !atm; });  // those of other stores
  const MainPlayerController* player = MainPlayerController::Instance();
  if (mapAtms.empty() || !player) return;
  const glm::vec3 from = player->Owner().Position();
  targetAtm_ = *std::ranges::min_element(mapAtms, {}, [&](const engine::Ref<AtmAds>& atm) {
    return glm::distance(atm->Owner().Position(), from);
  });
}

// ---- from when on

void AtmManager::InitAtmStatus() {
  if (!IsAtmUnlocked()) return;
  // Makes the next network check count as a fresh start, even if the network task has been running
  // all along.
  atmInitialized = false;
  if (!network_) framework::GlobalContext::Instance()->StartTask(network_, CheckNetwork());
  SetActivated(false);
}

engine::FrameTask AtmManager::CheckNetwork() {
  for (;; co_await engine::Seconds(kSecondsBetweenNetworkChecks)) {
    const bool isThere = HasTicketOrNetwork();
    // Acts on a change only: losing the network resets once, and getting it back runs the whole
    // start delay anew.
    if (isThere == atmInitialized) continue;
    if (!isThere) {
      Reset();
      continue;
    }
    atmInitialized = true;
    UpdateRewardMoney();
    // InitAtmStatus may have cleared the flag while a delay was still running; without this, two
    // would run side by side.
    Component::StopTask(start_);
    framework::GlobalContext::Instance()->StartTask(start_, WaitForStart());
  }
}

engine::FrameTask AtmManager::WaitForStart() {
  co_await engine::Seconds(GameConfigTable::AtmRvStartTime());
  start_ = {};
  StartAtmActivateRoutine();
}

// ---- on and off

void AtmManager::SetActivated(bool isActivated) {
  // Set before the event goes out, so a listener that asks IsActivated gets the new value.
  isActivated_ = isActivated;
  EventCenter::PostEvent(OnATMStatusUpdateEvent{.IsActive = isActivated});
}

// The one that runs may be the caller; it ends by itself.
void AtmManager::StartCycle(engine::FrameTask routine) {
  // Callers outside the cycle stop the old task before they come here, since this merely lets go
  // of it.
  cycle_ = {};
  framework::GlobalContext::Instance()->StartTask(cycle_, std::move(routine));
}

void AtmManager::StartAtmActivateRoutine() {
  if (IsAtmUnlocked() && !cycle_) StartCycle(Activate());
}

engine::FrameTask AtmManager::Activate() {
  if (NoTicketsAndNoInternetOrRv()) {
    if (!video_) framework::GlobalContext::Instance()->StartTask(video_, WaitForVideo());
    co_return;
  }
  UpdateRewardMoney();
  SetActivated(true);
  // No end is planned then: they stay lit until something other than this routine turns them off.
  if (AdConfigTable::AtmActiveTime() == kWithoutEnd) co_return;
  co_await engine::Seconds(AdConfigTable::AtmActiveTime());
  // Whoever pressed the button for it would stand before a dark machine.
  while (IsPlayerOnHisWay()) co_await engine::Seconds(kSecondsBetweenLooksAtThePlayer);
  // Under the new rule the rest keeps the length that Reset or OnAtmReward set last.
  if (!EnableFeatureTable::EnableNewAtmRule())
    nextRvInterval = AdConfigTable::AtmRvNotActivatedCoolDownTime();
  nextRvTime = engine::Time::Now() + nextRvInterval;
  StartCycle(Deactivate());
}

engine::FrameTask AtmManager::Deactivate() {
  SetActivated(false);
  // Waits for a point in time, not for a length: with nextRvTime at 160, a start at 130 rests for
  // 30 seconds.
  co_await engine::Seconds(nextRvTime - engine::Time::Now());
  StartCycle(Activate());
}

engine::FrameTask AtmManager::WaitForVideo() {
  while (NoTicketsAndNoInternetOrRv()) co_await engine::Seconds(kSecondsBetweenVideoChecks);
  // Emptied first, because Activate starts a new wait only when this handle is empty.
  video_ = {};
  StartAtmActivateRoutine();
}

// ---- the player

void AtmManager::OnPlayerIn() {
  // Counted because he may be in the areas of two machines at once: 1, 2, 1, 0 freezes the cycle
  // at the first step and lets it go on at the last.
  if (!WeakDevice::Is() && playerInCount++ == 0) Component::StopTask(cycle_);
}

void AtmManager::OnPlayerOut() {
  // The count goes down before the light is looked at, so it stays right when he leaves a machine
  // that went dark after paying.
  if (WeakDevice::Is() || playerInCount == 0 || --playerInCount > 0 || !isActivated_) return;
  Component::StopTask(cycle_);
  StartCycle(engine::Time::Now() >= nextRvTime ? Activate() : Deactivate());
}

void AtmManager::OnAtmReward() {
  constexpr int kLeastSeconds = 2;
  const int rest = AdConfigTable::AtmRvActivatedCoolDownTime();
  // A setting of 0 gives 2 seconds; from 1 on it is taken as it is.
  nextRvInterval = rest < 1 ? kLeastSeconds : rest;
  nextRvTime = engine::Time::Now() + nextRvInterval;
  Component::StopTask(cycle_);
  StartCycle(Deactivate());
}

void AtmManager::OnNothingToPayWith() {
  SetActivated(false);
  Component::StopTask(cycle_);
  StartCycle(Activate());
}

// ---- the end

void AtmManager::Reset() {
  // Leaves network_ running, because CheckNetwork calls this from within that very task;
  // OnCleanReload stops it separately.
  atmInitialized = false;
  for (engine::TaskHandle* task : {&cycle_, &start_, &video_}) Component::StopTask(*task);
  nextRvInterval = EnableFeatureTable::EnableNewAtmRule() ? AdConfigTable::AtmRvActivatedCoolDownTime()
                                                          : AdConfigTable::AtmRvNotActivatedCoolDownTime();
  nextRvTime = engine::Time::Now() + GameConfigTable::AtmRvStartTime();
  SetActivated(false);
}

void AtmManager::OnCleanReload() {
  Component::StopTask(network_);
  Reset();
}

// ---- when the game has them ready

namespace {

bool IsInStore() {
  return !SceneLoader::IsOverworld() && !SceneLoader::IsLiveEventLevel();
}
// The co_return makes this a coroutine although it never waits, as an offer has to be a task.
engine::FrameTask PrepareMachines() {
  AtmManager::Instance().Init();
  co_return;
}
const Offer machinesAreReady{OfferMoment::Hidden, 20, &IsInStore, &PrepareMachines};

}  // namespace

// The nearest machine is looked up at each new request, since the player has moved since the last
// one. Where there is none, the walk is started with nullptr.
void MainPlayerController::AutoPathToAtm() {
  if (autoPathType == AutoPathType::Atm) return;
  if (SceneLoader::IsLiveEventLevel()) {
    const LEAtmAds* atm = LEAtmAds::Instance();
    return StartAutoPath(AutoPathType::Atm, atm ? atm->PathingTransform() : nullptr);
  }
  AtmManager::Instance().FindTargetAtm();
  const AtmAds* atm = AtmManager::Instance().TargetAtm();
  StartAutoPath(AutoPathType::Atm, atm ? atm->PathingTransform() : nullptr);
}

}  // namespace game
