#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/RvBoosterType.h"

namespace game {

class RandomRvBoostSpawnPoint;

// Lays boosts on the floor of a store, to be had for a video. Each kind is out once at a time: from when it
// lies there until it has vanished, or until what it gave has ended, and then it rests for a while.
class RvBoostSpawnManager : public MonoSingleton<RvBoostSpawnManager> {
 public:
  struct BoostObjectRef {
    RvBoosterType BoostType{};
    engine::TemplateRef Ref;
    static auto Fields() { return engine::Fields<&BoostObjectRef::BoostType, &BoostObjectRef::Ref>(); }
  };
  std::vector<BoostObjectRef> boostObjectRefs;

  static auto Fields() { return engine::Fields<&RvBoostSpawnManager::boostObjectRefs>(); }

  void StartSpawningBoost();

  // ---- places near the player
  void AddSpawnPoint(RandomRvBoostSpawnPoint& spawnPoint);
  void RemoveSpawnPoint(RandomRvBoostSpawnPoint& spawnPoint);

  // The player has paid for it, also where the store is gone by now.
  static void GetBoostReward(RvBoosterType type);

  // ---- what has become of one
  // Nothing of it lies there any more.
  void OnBoostHidden() { --showingBoostNum; }
  // It has vanished, or what it gave has ended.
  void RemoveShowingOrActivatedBoost(RvBoosterType type);

  // For the debug menu.
  void DebugSpawnBoost(RvBoosterType type);
  void DebugEndRest(RvBoosterType type);

  void OnCreated() override;

 private:
  enum class State { Unmet, Available, Out, Resting };

  void OnMapInnitialized();
  void OnMeetWorkerBoostRequirement() { OnRequirementMet(RvBoosterType::WORKER_SPEED); }
  void OnMeetCustomerBoostRequirement() { OnRequirementMet(RvBoosterType::EXTRA_CUSTOMERS); }
  void OnRequirementMet(RvBoosterType type);
  void OnLoadingScreenHidden();
  void OnReleaseMap();

  void CheckIfAddAvailableType(RvBoosterType type);
  std::vector<RvBoosterType> AvailableTypes() const;
  void Rest(RvBoosterType type);

  engine::FrameTask C_SpawnBoost();
  bool SpawnRandomRvBoost();
  bool SpawnRvBoost(RvBoosterType type);
  RandomRvBoostSpawnPoint* FindSpawnPoint() const;
  void SpawnBoostObj(RvBoosterType type, RandomRvBoostSpawnPoint& place, const engine::Template& looks);
  void OnSpawnFailed(RvBoosterType type, RandomRvBoostSpawnPoint* place);
  void SpawnCustomerBoostAtStart();
  engine::TemplateRef RefOf(RvBoosterType type) const;

  engine::OrderedMap<RvBoosterType, State> types_;  // those that this store offers
  std::vector<engine::Ref<RandomRvBoostSpawnPoint>> randomSpawnPoints;
  engine::TaskHandle spawnBoostFrameTask;
  int showingBoostNum = 0;
};

}  // namespace game
