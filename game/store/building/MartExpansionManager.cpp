/*
 * Builds up a store in steps. InitExpandMart puts back the steps already reached when the store
 * opens and reports once all their objects have arrived or failed; ExpandMart carries out the next
 * one while the player watches. Both go through CarryOut and LoadObject, and `expansionIndex` says
 * which step comes next. What has been placed is kept in createdObjects until a later step ends it
 * or the store is left.
 */
#include "game/store/building/MartExpansionManager.h"

#include <array>

#include "engine/picture/Particles.h"
#include "framework/EventCenter.h"
#include "game/growth/GrowthProperties.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/GrowthWave.h"
#include "game/stage/Occupation.h"
#include "game/stage/StageEvents.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/StoreEvents.h"
#include "game/store/StoreProperties.h"
#include "game/store/building/StoreManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<MartExpansionManager> registeredMartExpansionManager;

// Waited after the last pause, so a celebration takes 3 x 0.5 + 1.1 = 2.6 seconds in all.
constexpr float kParticleSeconds = 1.1f;
// With the player at 0 and the room at 10, the bursts come at 2.5, 6 and 9.5.
constexpr std::array kConfetti{0.25f, 0.6f, 0.95f};  // parts of the way
constexpr float kConfettiPause = 0.5f;

bool IsPlayerMarvelling() {
  const MartExpansionManager* expansions = MartExpansionManager::Instance();
  return expansions && expansions->HasJustGrown();
}
const Occupation marvelling{&IsPlayerMarvelling};

}  // namespace

engine::FieldList<MartExpansionManager::ExpansionObjDetail>
MartExpansionManager::ExpansionObjDetail::Fields() {
  return engine::Fields<&ExpansionObjDetail::ObjectRef, &ExpansionObjDetail::Target,
                        &ExpansionObjDetail::ExpansionToDisableAt>();
}
engine::FieldList<MartExpansionManager::ExpansionInfo> MartExpansionManager::ExpansionInfo::Fields() {
  return engine::Fields<&ExpansionInfo::enableObjDetails, &ExpansionInfo::EnableSpawnPoints,
                        &ExpansionInfo::UnlockParticleTransform>();
}
engine::FieldList<MartExpansionManager> MartExpansionManager::Fields() {
  return ManagerBase::Fields() + engine::Fields<&MartExpansionManager::expansionInfos>();
}

// Stores with a single expansion are counted apart from the others. When no manager exists, the
// count goes to the others.
void MartExpansionManager::CountUnlocked() {
  const MartExpansionManager* expansions = Instance();
  const auto& unlocked = expansions && expansions->MartExpansionNum() == 1
                             ? PlayerPrefsProperties::SingleMartExpansionUnlockNum
                             : PlayerPrefsProperties::TwoMartExpansionUnlockNum;
  unlocked.Set(unlocked() + 1);
}

void MartExpansionManager::OnStart() {
  StoreManager* store = StoreManager::Instance();
  if (!store) return;
  // Joins the store's managers before Init is called, so that the store finds it among them.
  store->managers.emplace_back(this);
  store->Init();
}

void MartExpansionManager::Init() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &MartExpansionManager::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &MartExpansionManager::OnEnterOverWorld>(this);
}

void MartExpansionManager::InitExpandMart() {
  // Before this call the index names the last step reached, after it the next one. With index 1
  // and three steps, steps 0 and 1 are carried out and the index becomes 2. The number of steps is
  // capped but the index isn't, so other methods check it against the size.
  const size_t steps = std::min<size_t>(expansionIndex + 1, expansionInfos.size());
  ++expansionIndex;
  missingAtInit = 1;  // this call, so that the store isn't ready before all is asked for
  // Everything is counted before anything is asked for, since an object that arrives early would
  // otherwise bring the count to zero too soon. Steps with 2 and 3 objects give 6: five arrivals
  // and this call.
  for (size_t i = 0; i < steps; ++i)
    missingAtInit += static_cast<int>(expansionInfos[i].enableObjDetails.size());
  for (size_t i = 0; i < steps; ++i) CarryOut(expansionInfos[i], true);
  CountArrival();
}

// Called once for each object, loaded or failed, and once by InitExpandMart itself; the last call
// announces that the store is ready.
void MartExpansionManager::CountArrival() {
  if (--missingAtInit > 0) return;
  isInit = true;
  EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

void MartExpansionManager::ExpandMart() {
  grownAt_ = engine::Time::Now();
  // Done while the index still names the step about to be carried out, which the comparison in
  // there relies on. This and the event come even when no step is left.
  RemoveTemporaryObjects();
  EventCenter::PostEvent<OnStoreGrownEvent>();
  if (expansionIndex >= static_cast<int>(expansionInfos.size())) return;
  const ExpansionInfo& step = expansionInfos[expansionIndex];
  CarryOut(step, false);
  if (step.UnlockParticleTransform) PlayUnlockParticle(*step.UnlockParticleTransform);
  PlayerPrefsProperties::IsFirstMartExpansionUnlocked.Set(true);
  ++expansionIndex;
}

// The first step is the store itself, not a new room, so index 1 gives null. With three steps,
// index 3 or 5 both give step 2.
engine::SceneObject* MartExpansionManager::NewestRoom() const {
  const int newest = std::min(expansionIndex, static_cast<int>(expansionInfos.size())) - 1;
  return newest > 0 ? expansionInfos[newest].UnlockParticleTransform.Get() : nullptr;
}

void MartExpansionManager::CarryOut(const ExpansionInfo& step, bool isInit) {
  // The objects come whenever they have loaded, while the spawn points are switched on at once.
  for (const ExpansionObjDetail& detail : step.enableObjDetails) LoadObject(detail, isInit);
  for (const auto& point : step.EnableSpawnPoints) {
    if (point) point->SetActive(true);
  }
}

void MartExpansionManager::LoadObject(const ExpansionObjDetail& detail, bool isInit) {
  // Captures a copy of the detail, because the callback may run after this call has returned. Only
  // what comes during play grows in a wave; at the opening of the store, without a player or on a
  // weak device it simply stands there.
  const auto come = [=, this](const engine::Template& loaded) {
    engine::SceneObject* placed = Place(detail, loaded);
    const MainPlayerController* player = MainPlayerController::Instance();
    if (placed && player && !isInit && !WeakDevice::Is()) {
      StartTask(GrowInWave(placed, player->Owner().Position()));
    }
    // Counted even if Place has put nothing down, or the store would never be ready.
    if (isInit) CountArrival();
  };
  const auto failed = [=, this] {
    if (isInit) CountArrival();
  };
  AddressableLoadManager::Instance().LoadSceneObject(detail.ObjectRef, {this, come, failed});
}

// By now `expansionIndex` names the step after the one that the object belongs to.
engine::SceneObject* MartExpansionManager::Place(const ExpansionObjDetail& detail,
                                                 const engine::Template& loaded) {
  // An end of -1 means never. When step 2 has been carried out the index is 3, so an object that
  // ends at 2 isn't placed any more, however late it has loaded.
  const bool isOver = detail.ExpansionToDisableAt != -1 && detail.ExpansionToDisableAt < expansionIndex;
  if (isOver || !detail.Target) return nullptr;
  engine::SceneObject& placed = loaded->Copy(detail.Target.Get());
  createdObjects.push_back({&placed, detail.ExpansionToDisableAt});
  return &placed;
}

void MartExpansionManager::CreatedObj::Remove() const {
  // The object may have been destroyed elsewhere in the meantime.
  if (Obj) Obj->Destroy();
}

void MartExpansionManager::RemoveTemporaryObjects() {
  const auto isTemporary = [](const CreatedObj& created) { return created.ExpansionToDisableAt != -1; };
  framework::BvDebug::LogFormat("Objects to disable: {0}",
                                std::ranges::count_if(createdObjects, isTemporary));
  // Objects with an end that lies further on stay in the list for a later expansion; those with -1
  // stay until the store is left.
  std::erase_if(createdObjects, [&](const CreatedObj& created) {
    if (!isTemporary(created)) return false;
    framework::BvDebug::LogFormat("Objects: {0} and Key: {1} and index: {2}",
                                  created.Obj ? created.Obj->Name : "", created.ExpansionToDisableAt,
                                  expansionIndex);
    // Here the index isn't raised yet, hence "at most" where Place has "less than": an object that
    // ends at 2 goes when step 2 begins.
    const bool isOver = created.ExpansionToDisableAt <= expansionIndex;
    if (isOver) Leave(created);
    return isOver;
  });
}

// One after another, from where the player stands.
void MartExpansionManager::Leave(const CreatedObj& created) {
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!player || WeakDevice::Is()) return created.Remove();
  StartTask(LeaveInWave(created.Obj, player->Owner().Position()));
}

void MartExpansionManager::PlayUnlockParticle(engine::SceneObject& place) {
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!pool || WeakDevice::Is()) return;
  // The particle may arrive later. There is room for one only, so an earlier one is given back and
  // its celebration stopped before the new one is taken.
  pool->FetchUnlockParticleFromPool(place, {this, [this](engine::Particles& particle) {
                                              ReturnParticle();
                                              unlockParticle = &particle;
                                              StartTask(particleFrameTask,
                                                        Celebrate(particle.Owner().Position()));
                                            }});
}

// Confetti goes ahead into the new room, from right before the player.
engine::FrameTask MartExpansionManager::Celebrate(glm::vec3 place) {
  // The place is passed by value because the loop moves the particle away from it.
  const MainPlayerController* player = MainPlayerController::Instance();
  const glm::vec3 start = player ? player->Owner().Position() : place;
  for (const float part : kConfetti) {
    // The particle can be gone after a pause, and then there is nothing to give back.
    if (!unlockParticle) co_return;
    unlockParticle->Owner().SetPosition(glm::mix(start, place, part));
    unlockParticle->Play();
    co_await engine::Seconds(kConfettiPause);
  }
  co_await engine::Seconds(kParticleSeconds);
  // Must stay the last step, since it stops the very task that runs this.
  ReturnParticle();
}

// Does no harm when there is no particle, and forgets it even if the pool has gone.
void MartExpansionManager::ReturnParticle() {
  StopTask(particleFrameTask);
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (unlockParticle && pool) pool->ReturnUnlockParticleToPool(*unlockParticle);
  unlockParticle = {};
}

void MartExpansionManager::OnEnterOverWorld() {
  // Tasks are stopped first, so that no wave or celebration goes on with objects that are
  // destroyed below.
  StopAllTasks();
  ReturnParticle();
  // The list is emptied before the first object is destroyed, so nothing finds half-removed
  // entries in it.
  for (const CreatedObj& created : std::exchange(createdObjects, {})) created.Remove();
}

}  // namespace game
