/*
 * Lays boost pickups on free spawn points and keeps a state for each kind the store offers: Unmet,
 * Available, Out, Resting, then Unmet again. Loading a map fills the states; events and ended
 * rests check them anew. One spawning task draws among the available kinds until the floor holds
 * the maximum, and is started again when something changes. A spawn takes its kind, its point and
 * a place in the count before the template is loaded, so a failed load has to give back all three.
 */
#include "game/boosts/RvBoostSpawnManager.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Facts.h"
#include "engine/walk/Route.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/boosts/BoostsEvents.h"
#include "game/boosts/RandomRvBoostSpawnPoint.h"
#include "game/boosts/RvBoostCustomer.h"
#include "game/boosts/RvBoostObject.h"
#include "game/boosts/StoreEntrance.h"
#include "game/growth/RunningBoosts.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ProducerManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvBoostSpawnManager> registeredRvBoostSpawnManager;

constexpr float DISABLE_SPAWNING_DISTANCE = 25;  // from the player, squared
constexpr size_t kGoodsForMoreCustomers = 4;
constexpr double kSecondsBetweenTries = 1;

// Asked before each random spawn: a pickup that nobody could pay for isn't laid, and the spawning
// task tries again a second later.
bool CanBePaid() {
  return AdsManager::Instance().HasVideoOrTicket() ||
         SaveDataManager::Instance().CurrentGem() > RvBoosterConfigTable::BoostCost();
}

// Worker speed waits for an unlocked worker, and more customers for four sorts of goods. Other
// kinds are ready at once, except the two enum values that stand for no kind. Without an
// UnlockManager the worker counts as not unlocked.
bool IsRequirementMet(RvBoosterType type) {
  switch (type) {
    case RvBoosterType::WORKER_SPEED: {
      const UnlockManager* nodes = UnlockManager::Instance();
      return nodes && nodes->HasObjectUnlocked(UnlockType::Worker);
    }
    case RvBoosterType::EXTRA_CUSTOMERS:
      return ProducerManager::Instance().AvailableResourceTypes().size() >= kGoodsForMoreCustomers;
    default: return type != RvBoosterType::INVALID && type != RvBoosterType::TYPE_NUM;
  }
}

// The town's money buys nothing on the pads of an event's store.
bool IsOfUseHere(RvBoosterType type) {
  return type != RvBoosterType::MONEY || !SceneLoader::IsLiveEventLevel();
}

bool IsUnlocked() {
  return SaveDataManager::Instance().HasBought(AdConfigTable::RvUnlockPlot());
}

// Something may have been built there, or a wall may still stand before it.
bool CanWalk(const glm::vec3& from, const glm::vec3& to) {
  constexpr float kNear = 0.5f;
  const engine::WalkMesh::Place start = engine::WalkMesh::Nearest(from);
  // The goal has to be within half a unit of walkable floor, otherwise there is no place and the
  // point is refused.
  const engine::WalkMesh::Place goal = engine::WalkMesh::Nearest(to, kNear);
  if (!start || !goal) return false;
  engine::Route route;
  route.Stand(start);
  // A route that gets only part of the way doesn't count, or a pickup could lie behind a wall.
  return route.Find(goal) == engine::PathStatus::Complete;
}

}  // namespace

void RvBoostSpawnManager::OnCreated() {
  MonoSingleton::OnCreated();
  // A second instance stops here. If it registered too, each event would be handled twice.
  if (Instance() != this) return;
  using M = RvBoostSpawnManager;
  EventCenter::RegisterEvent<OnMapInitializedEvent, &M::OnMapInnitialized>(this);
  EventCenter::RegisterEvent<struct OnLoadingScreenHidden, &M::OnLoadingScreenHidden>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &M::OnReleaseMap>(this);
  EventCenter::RegisterEvent<OnUnlockBoostsEvent, &M::StartSpawningBoost>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &M::OnReleaseMap>(this);
  EventCenter::RegisterEvent<struct OnMeetWorkerBoostRequirement, &M::OnMeetWorkerBoostRequirement>(this);
  EventCenter::RegisterEvent<struct OnMeetCustomerBoostRequirement, &M::OnMeetCustomerBoostRequirement>(this);
  engine::Facts::Add("pickups", *this, [this] { return std::to_string(showingBoostNum); });
}

// ---- which kinds there are

void RvBoostSpawnManager::OnMapInnitialized() {
  for (const RvBoosterType type : RvBoosterConfigTable::Instance().RvBoostTypes()) {
    // A kind already known keeps its state, so loading another map neither ends a rest nor offers
    // again what is still out.
    if (!types_.Contains(type)) types_[type] = State::Unmet;
    CheckIfAddAvailableType(type);
  }
  // More customers may still be running from before, so the one who draws them is put back at the
  // entrance.
  if (RunningBoosts::Instance().SecondsLeft(RvBoosterType::EXTRA_CUSTOMERS) > 0) SpawnCustomerBoostAtStart();
}

void RvBoostSpawnManager::CheckIfAddAvailableType(RvBoosterType type) {
  State* state = types_.Find(type);
  // Only Unmet may change here. A kind that is out or resting stays so, however often its
  // requirement is reported.
  if (!state || *state != State::Unmet) return;
  // A boost that already runs is treated as if its pickup were out, so it isn't offered on top;
  // its end then leads into the rest.
  if (RunningBoosts::Instance().SecondsLeft(type) > 0) {
    *state = State::Out;  // it was got elsewhere
  } else if (IsRequirementMet(type)) {
    *state = State::Available;
  }
}

std::vector<RvBoosterType> RvBoostSpawnManager::AvailableTypes() const {
  std::vector<RvBoosterType> available;
  for (const auto& [type, state] : types_) {
    // Whether a kind is of use is asked on each call and not kept in the state: money stays
    // Available during a live event and is merely left out of the list.
    if (state == State::Available && IsOfUseHere(type)) available.push_back(type);
  }
  return available;
}

void RvBoostSpawnManager::OnRequirementMet(RvBoosterType type) {
  CheckIfAddAvailableType(type);
  if (AvailableTypes().size() == 1) StartSpawningBoost();
}

void RvBoostSpawnManager::RemoveShowingOrActivatedBoost(RvBoosterType type) {
  const State* state = types_.Find(type);
  // Reports may come twice, from the pickup and from the boost it gave. The first one moves the
  // kind on to Resting, so the second finds it no longer Out and starts no second rest.
  if (state && *state == State::Out) Rest(type);
}

// The kind is set to Resting first, so the spawning started here can only draw others. After the
// cooldown it passes through Unmet, which has both the running time and the requirement checked
// again before it is offered.
void RvBoostSpawnManager::Rest(RvBoosterType type) {
  types_[type] = State::Resting;
  if (IsUnlocked()) StartSpawningBoost();
  framework::SceneObjectApi::DelayCallback(this, RvBoosterConfigTable::BoostCooldown(), [this, type] {
    types_[type] = State::Unmet;
    CheckIfAddAvailableType(type);
    if (IsUnlocked()) StartSpawningBoost();
  });
}

// ---- when they appear

void RvBoostSpawnManager::OnLoadingScreenHidden() {
  if (IsUnlocked()) StartSpawningBoost();
}

// Ends the waiting task and forgets the points of the store being left. States and count are kept,
// so a rest goes on between stores.
void RvBoostSpawnManager::OnReleaseMap() {
  StopTask(spawnBoostFrameTask);
  randomSpawnPoints.clear();
}

void RvBoostSpawnManager::StartSpawningBoost() {
  // The handle keeps it to one task at a time, so callers may ask as often as they like. With
  // nothing available no task is started; a later change of state has to ask again.
  if (!spawnBoostFrameTask && !AvailableTypes().empty()) StartTask(spawnBoostFrameTask, C_SpawnBoost());
}

engine::FrameTask RvBoostSpawnManager::C_SpawnBoost() {
  co_await engine::Seconds(RvBoosterConfigTable::SpawnTimer());
  // Ends once the floor is full or no kind is left. If the maximum were 2, it would lay one at a
  // count of 0 and one at 1, then stop at 2. A failed try is repeated each second without coming
  // back to this condition.
  while (showingBoostNum < RvBoosterConfigTable::MaxBoosts() && !AvailableTypes().empty()) {
    while (!SpawnRandomRvBoost()) co_await engine::Seconds(kSecondsBetweenTries);
    co_await engine::Seconds(RvBoosterConfigTable::SpawnTimer());
  }
}

bool RvBoostSpawnManager::SpawnRandomRvBoost() {
  const std::vector<RvBoosterType> available = AvailableTypes();
  // False means nothing was reserved, so the caller can simply try again.
  if (available.empty() || !CanBePaid()) return false;
  const int drawn = engine::Random::Shared().Range(0, static_cast<int>(available.size()));
  return SpawnRvBoost(available[static_cast<size_t>(drawn)]);
}

void RvBoostSpawnManager::DebugSpawnBoost(RvBoosterType type) {
  // Skips the waiting time and the question of payment, but the kind must still be available and a
  // fitting point free.
  if (Contains(AvailableTypes(), type)) SpawnRvBoost(type);
}
void RvBoostSpawnManager::DebugEndRest(RvBoosterType type) {
  State* state = types_.Find(type);
  if (state && *state == State::Resting) *state = State::Available;
}

// ---- where

void RvBoostSpawnManager::AddSpawnPoint(RandomRvBoostSpawnPoint& spawnPoint) {
  // A point that reports itself twice is kept once.
  if (!Contains(randomSpawnPoints, engine::Ref(&spawnPoint))) randomSpawnPoints.emplace_back(&spawnPoint);
}

void RvBoostSpawnManager::RemoveSpawnPoint(RandomRvBoostSpawnPoint& spawnPoint) {
  std::erase(randomSpawnPoints, engine::Ref(&spawnPoint));
}

// Gives the first fitting point in the order they were added, not a random one, or null when there
// is no player or none fits.
RandomRvBoostSpawnPoint* RvBoostSpawnManager::FindSpawnPoint() const {
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!player) return nullptr;
  const glm::vec3 from = player->Owner().Position();
  const auto fits = [&](const engine::Ref<RandomRvBoostSpawnPoint>& point) {
    // The reference may have gone empty along with its point.
    if (!point || point->isUsed) return false;
    const glm::vec3 place = point->Owner().Position();
    // Height is left out, so a difference in floor level doesn't count as distance.
    const glm::vec2 way(place.x - from.x, place.z - from.z);
    // Both sides are squared, which saves the root: a point 3 along x and 4 along z gives 9 + 16 =
    // 25 and just passes, so the least distance is 5. The route is searched last, as the costliest
    // test.
    return glm::dot(way, way) >= DISABLE_SPAWNING_DISTANCE && RvBoostObject::CanLieAt(place) &&
           CanWalk(from, place);
  };
  const auto found = std::ranges::find_if(randomSpawnPoints, fits);
  return found == randomSpawnPoints.end() ? nullptr : found->Get();
}

// ---- how

engine::TemplateRef RvBoostSpawnManager::RefOf(RvBoosterType type) const {
  const auto found = std::ranges::find(boostObjectRefs, type, &BoostObjectRef::BoostType);
  // A kind without an entry gives an empty reference.
  return found == boostObjectRefs.end() ? engine::TemplateRef() : found->Ref;
}

bool RvBoostSpawnManager::SpawnRvBoost(RvBoosterType type) {
  // With the feature switched off no point is looked for, which ends the same way as finding none.
  RandomRvBoostSpawnPoint* point = EnableFeatureTable::EnableSpawnBoostInStore() ? FindSpawnPoint() : nullptr;
  if (!point) return false;
  // It counts from now on, and is taken back when it can't be had.
  types_[type] = State::Out;
  // Counted and marked before loading, because the template may arrive later; until then another
  // spawn must not take the same point or exceed the maximum.
  ++showingBoostNum;
  point->isUsed = true;
  // Held as a reference since the point may vanish during loading. The callbacks then find it
  // empty and take the failure path without touching it.
  const engine::Ref place(point);
  AddressableLoadManager::Instance().LoadSceneObject(
      RefOf(type), {this,
                    [this, type, place](const engine::Template& looks) {
                      place ? SpawnBoostObj(type, *place, looks) : OnSpawnFailed(type, nullptr);
                    },
                    [this, type, place] { OnSpawnFailed(type, place.Get()); }});
  // True says that the spawn is under way, not that the pickup lies there yet.
  return true;
}

void RvBoostSpawnManager::SpawnBoostObj(RvBoosterType type, RandomRvBoostSpawnPoint& place,
                                        const engine::Template& looks) {
  // The copy hangs below its point, and so goes wherever the point goes.
  engine::SceneObject& made = looks->Copy(&place.Owner());
  auto* boost = made.Find<RvBoostObject>();
  // A template without the pickup component is of no use: the copy is removed and the reservation
  // undone.
  if (!boost) {
    made.Destroy();
    return OnSpawnFailed(type, &place);
  }
  made.Name = "Pickup_" + engine::EnumText(type);
  boost->InitSpawnPoint(place);
  EventCenter::PostEvent<OnBoostAppearedEvent>();
}

// Undoes what SpawnRvBoost reserved. The count goes down before the kind is put to rest, as the
// rest may start spawning again. The failed kind sits out the whole cooldown too, so it isn't
// loaded over and over.
void RvBoostSpawnManager::OnSpawnFailed(RvBoosterType type, RandomRvBoostSpawnPoint* place) {
  if (place) place->isUsed = false;
  OnBoostHidden();
  RemoveShowingOrActivatedBoost(type);
}

void RvBoostSpawnManager::SpawnCustomerBoostAtStart() {
  // This one belongs to a boost that is already running, so it takes no spawn point and isn't
  // counted among the pickups.
  AddressableLoadManager::Instance().LoadSceneObject(
      RefOf(RvBoosterType::EXTRA_CUSTOMERS), {this, [](const engine::Template& looks) {
                                                const StoreEntrance* entrance = StoreEntrance::Instance();
                                                // The entrance is looked up when the template is
                                                // there, not when it is asked for; without one
                                                // nobody appears.
                                                if (!entrance) return;
                                                auto* customer =
                                                    looks->Copy(&entrance->Owner()).Find<RvBoostCustomer>();
                                                if (customer) customer->OnSpawnAtStart();
                                              }});
}

// ---- what they give

void RvBoostSpawnManager::GetBoostReward(RvBoosterType type) {
  // Money is had at once and leaves nothing running, while the other kinds run for their usual
  // time.
  if (type == RvBoosterType::MONEY) {
    Wallet::Of(CurrencyType::Money).Gain(RvBoosterConfigTable::GetRewardMoney());
    EventCenter::PostEvent<OnClaimCashEvent>();
  } else {
    RunningBoosts::Instance().Activate(type, RunningBoosts::UsualSeconds(type));
  }
  // Posted for money as well, and after the reward was given, so listeners find it in effect.
  EventCenter::PostEvent(OnGetBoostRewardInStore{.Type = type});
}

}  // namespace game
