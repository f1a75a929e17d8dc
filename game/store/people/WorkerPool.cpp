/*
 * Turns a hired worker's row into a worker in the store: it finds the template for his look, loads
 * it, and puts a copy below the pool. The row's spawning mark ties the request to its result, so a
 * load that arrives after the mark is gone is given back. Workers are listed while they are there,
 * and all are destroyed when the store is left or reloaded.
 */
#include "game/store/people/WorkerPool.h"

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/HRWorkerController.h"

namespace game {
namespace {

const engine::Registered<WorkerPool> registeredWorkerPool;

}  // namespace

void WorkerPool::OnCreated() {
  MonoSingleton::OnCreated();
  Owner().SurviveSceneLoads();
}

void WorkerPool::OnStart() {
  using framework::EventCenter;
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &WorkerPool::DestroyAllHRWorkers>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &WorkerPool::DestroyAllHRWorkers>(this);
}

void WorkerPool::SpawnHRWorker(HRWorkerConfig::Row data, const glm::vec3& spawnPoint,
                               const glm::vec3& awaitPoint, engine::Callback<> onWorkerSpawnedCallBack) {
  if (!data) return;
  const engine::TemplateRef ref = GetHRWorkerRef(data->AppearanceType());
  if (!ref) {
    // Nothing will be loaded, so the mark has to go here or the row would stay marked as being
    // spawned.
    data->CancelSpawn();
    return;
  }
  // Serves for a failed load as well as for a result that can't be used. It holds copies, since it
  // runs after this method has returned.
  const auto giveUp = [data, ref] {
    data->CancelSpawn();
    AddressableLoadManager::Instance().ReleaseSceneObject(ref);
  };
  const auto spawn = [=, this](const engine::Template& loaded) {
    if (!data->IsSpawning()) {  // the store was left meanwhile
      giveUp();
      return;
    }
    engine::SceneObject& copy = loaded->Copy({spawnPoint}, &Owner());
    copy.Name = "Worker_" + data->ID();
    auto* worker = copy.Find<HRWorkerController>();
    if (!worker) {
      copy.Destroy();
      giveUp();
      return;
    }
    RegisterActiveHRWorker(worker);
    // From here on the worker holds the reference, so this path doesn't release it.
    worker->ObjectRef = ref;
    worker->InitHR(awaitPoint, data);
    // Comes last, so whoever is told finds the worker listed and set up.
    onWorkerSpawnedCallBack();
  };
  AddressableLoadManager::Instance().LoadSceneObject(ref, {this, spawn, giveUp});
}

void WorkerPool::DestroyHRWorkersNotOnMap(MapName map) {
  std::erase_if(activeHRWorkers, [map](const engine::Ref<HRWorkerController>& worker) {
    if (worker && !worker->BelongsToMap(map)) worker->Owner().Destroy();
    // Tested again, because Destroy may have emptied the reference.
    return !worker || !worker->BelongsToMap(map);
  });
}

// The workers hang below an object that survives scene loads, so they don't go away with the store
// by themselves.
void WorkerPool::DestroyAllHRWorkers() {
  // The list is emptied first, so UnregisterActiveHRWorker can't change it under the loop if a
  // worker signs off while he is destroyed.
  for (const auto& worker : std::exchange(activeHRWorkers, {})) {
    if (worker) worker->Owner().Destroy();
  }
  HRSystemManager::Instance().ClearAllMapWorkerReferences();
}

void WorkerPool::RegisterActiveHRWorker(HRWorkerController* worker) {
  // Refuses null and whoever is already listed.
  if (worker && std::ranges::find(activeHRWorkers, engine::Ref(worker)) == activeHRWorkers.end()) {
    activeHRWorkers.push_back(worker);
  }
}

void WorkerPool::UnregisterActiveHRWorker(HRWorkerController* worker) {
  std::erase(activeHRWorkers, engine::Ref(worker));
}

engine::TemplateRef WorkerPool::FindRef(HRWorkerType appearanceType) const {
  const auto found = std::ranges::find(hrWorkerRefs, appearanceType, &HRWorkerRef::AppearanceType);
  return found == hrWorkerRefs.end() ? engine::TemplateRef() : found->ObjectRef;
}

engine::TemplateRef WorkerPool::GetHRWorkerRef(HRWorkerType appearanceType) const {
  for (const HRWorkerType type : {appearanceType, HRWorkerType::A}) {
    // An entry with an empty reference counts as missing too, and `A` is tried next.
    if (const engine::TemplateRef ref = FindRef(type)) return ref;
  }
  framework::BvDebug::LogError("WorkerPool",
                               "HR worker ref not found for appearance: " + engine::EnumText(appearanceType));
  return {};
}

}  // namespace game
