#pragma once

#include "engine/scene/Assets.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/HRWorkerType.h"
#include "game/terms/MapName.h"

namespace game {

class HRWorkerController;

struct HRWorkerRef {
  HRWorkerType AppearanceType{};
  engine::TemplateRef ObjectRef;

  static auto Fields() { return engine::Fields<&HRWorkerRef::AppearanceType, &HRWorkerRef::ObjectRef>(); }
};

// Brings hired workers into the store and knows who is there. They are made and destroyed, not kept for
// reuse. It outlives the stores.
class WorkerPool : public MonoSingleton<WorkerPool> {
 public:
  std::vector<HRWorkerRef> hrWorkerRefs;  // the look `A` stands in for those that are missing

  static auto Fields() { return engine::Fields<&WorkerPool::hrWorkerRefs>(); }

  // For a row that is marked as being spawned; the mark goes when the worker is there, or can't be had. Both
  // points lie in the world.
  void SpawnHRWorker(HRWorkerConfig::Row data, const glm::vec3& spawnPoint, const glm::vec3& awaitPoint,
                     engine::Callback<> onWorkerSpawnedCallBack = {});
  void DestroyHRWorkersNotOnMap(MapName map);
  void DestroyAllHRWorkers();

  void RegisterActiveHRWorker(HRWorkerController* worker);
  void UnregisterActiveHRWorker(HRWorkerController* worker);

  // None when neither that look nor `A` is there.
  engine::TemplateRef GetHRWorkerRef(HRWorkerType appearanceType) const;

  void OnCreated() override;
  void OnStart() override;

 private:
  engine::TemplateRef FindRef(HRWorkerType appearanceType) const;

  std::vector<engine::Ref<HRWorkerController>> activeHRWorkers;
};

}  // namespace game
