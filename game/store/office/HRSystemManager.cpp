/*
 * Decides whether the current store hires through an office, keeps the rows of that map's workers
 * and puts the hired ones into the scene. A change of place renews the flag and, when the map
 * differs, the rows. Hiring and upgrading write to the save first and then touch the worker who
 * stands in the store. Spawning goes through the pool and needs the room for its places, so
 * SpawnUnlockedWorkers does nothing until flag, room and pool are all there.
 */
#include "game/store/office/HRSystemManager.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/office/HRRoomControl.h"
#include "game/store/people/HRWorkerController.h"
#include "game/store/people/WorkerPool.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

constexpr int kStackAtFirst = 3;
constexpr float kFasterWithLevel = 0.2f;

// The catalogue keeps portraits by WorkerType, so each hired type borrows one. The return after
// the switch covers a value outside the enum.
WorkerType PortraitOf(HRWorkerType type) {
  switch (type) {
    case HRWorkerType::A: return WorkerType::Shelver;
    case HRWorkerType::B: return WorkerType::Baker;
    case HRWorkerType::C: return WorkerType::Cashier;
    case HRWorkerType::D: return WorkerType::Farmer;
  }
  return WorkerType::Shelver;
}

// The next store may have no office, and sells its staff on pads; that of a live event always does.
void OnChangePlace(OnChangePlaceEvent& event) {
  // Other destinations leave the flag and the rows as they were.
  if (event.To == LoadSceneType::CurrentMap || event.To == LoadSceneType::LiveEvent)
    HRSystemManager::Instance().CheckIfCurrentStoreEnableHR();
}
const framework::Hears<OnChangePlaceEvent, &OnChangePlace> hearsOfPlaces;

}  // namespace

void HRSystemManager::CheckIfCurrentStoreEnableHR() {
  // The table's store numbers are one above the enum's values: a map of value 0 is looked up as
  // store 1.
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  const auto& stores = GameConfigTable::HRSystemEnableStoreList();
  isCurrStoreEnableHRSystem = std::ranges::find(stores, store) != stores.end();
  // Rows are fetched for one map at a time, so the first speaks for all. An empty list counts as
  // foreign and is fetched again.
  const bool isOfHere = !currentMapWorkerData.empty() &&
                        currentMapWorkerData.front()->Map() == PlayerPrefsProperties::CurrentMap();
  if (!isOfHere) FetchWorkerData();
}

void HRSystemManager::FetchWorkerData() {
  // A map without workers gives null, which becomes an empty list, so that no rows of the last map
  // stay behind.
  const auto* workers = HRWorkerConfig::Instance().WorkerDataMap().Find(PlayerPrefsProperties::CurrentMap());
  currentMapWorkerData = workers ? *workers : std::vector<HRWorkerConfig::Row>();
}

HRWorkerConfig::Row HRSystemManager::FindWorker(const std::string& ID) const {
  const auto found = std::ranges::find(currentMapWorkerData, ID, [](const auto& row) { return row->ID(); });
  return found == currentMapWorkerData.end() ? nullptr : *found;
}

std::optional<std::string> HRSystemManager::GetNextLockedWorkerID() const {
  // The order of the rows is the order of hiring.
  for (const auto& worker : currentMapWorkerData) {
    if (!worker->IsUnlocked()) return worker->ID();
  }
  return {};
}

// ---- hiring

void HRSystemManager::SpawnUnlockedWorkers() {
  WorkerPool* pool = WorkerPool::Instance();
  if (!isCurrStoreEnableHRSystem || !HRRoom || !pool) return;
  // Fetched anew so that the rows spawned below and the clearing of the pool go by the same map.
  FetchWorkerData();
  pool->DestroyHRWorkersNotOnMap(PlayerPrefsProperties::CurrentMap());
  for (const auto& worker : currentMapWorkerData) {
    if (worker->IsUnlocked()) InstantWorker(worker);
  }
}

void HRSystemManager::InstantWorker(const HRWorkerConfig::Row& worker, engine::Callback<> callback) {
  WorkerPool* pool = WorkerPool::Instance();
  // Must come before GetAwaitPosition, which uses up a place with each call. BeginSpawn then marks
  // the row before the pool is asked.
  if (!pool || !HRRoom || worker->WorkerInGame() || worker->IsSpawning()) return;
  worker->BeginSpawn();
  pool->SpawnHRWorker(worker, HRRoom->SpawnPoint(), HRRoom->GetAwaitPosition(), std::move(callback));
}

void HRSystemManager::UnlockWorker(const std::string& ID, engine::Callback<> callback) {
  const HRWorkerConfig::Row worker = FindWorker(ID);
  if (!worker || worker->IsUnlocked()) return;
  // Saved before he is spawned, so that he counts as hired even when there is no room to bring him
  // into.
  SaveDataManager::Instance().AddPlayerProperties(ID);
  if (HRRoom) {
    InstantWorker(worker, {HRRoom.Get(), [room = HRRoom, worker, callback] {
                             worker->WorkerInGame()->Introduce(room->HelloPoint());
                             callback();
                           }});
  }
  framework::EventCenter::PostEvent<OnHRSystemHireWorker>();
}

void HRSystemManager::UpgradeWorker(const std::string& ID) {
  const HRWorkerConfig::Row worker = FindWorker(ID);
  if (!worker) return;
  SaveDataManager::Instance().UpgradeNodeLevel(ID);
  // After the save, so that the new level is there when his stats are applied.
  if (worker->WorkerInGame()) worker->WorkerInGame()->ApplyHRWorkerStats();
}

int HRSystemManager::GetWorkerStackValue(const std::string& ID) const {
  // Level 0 carries 3, level 1 carries 4.
  return kStackAtFirst + SaveDataManager::Instance().GetNodeStackLevel(ID);
}

float HRSystemManager::GetWorkerSpeedValue(const std::string& ID) const {
  // A factor, not a speed: level 0 gives 1, level 2 gives 1.4.
  return 1 + kFasterWithLevel * static_cast<float>(SaveDataManager::Instance().GetNodeSpeedLevel(ID));
}

void HRSystemManager::ClearAllMapWorkerReferences() {
  // Goes through the rows of every map, not just those of the current one.
  for (const HRWorkerConfig::Row& worker : HRWorkerConfig::Instance().AllWorkerData()) {
    worker->RemoveMapWorker();
  }
}

// ---- portraits

engine::IconRef HRSystemManager::GetWorkerImage(HRWorkerType type) {
  const auto* catalogue = InGameDataManager::Instance();
  return catalogue ? catalogue->GetWorkerPortrait(PortraitOf(type)) : engine::IconRef();
}

}  // namespace game
