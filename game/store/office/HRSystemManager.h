#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/store/building/InGameDataManager.h"

namespace game {

class HRRoomControl;

// Hires workers in the stores that have an office for it, and makes them better.
class HRSystemManager : public framework::Singleton<HRSystemManager> {
 public:
  engine::Ref<HRRoomControl> HRRoom;  // of the current store, once it is there

  // Finds out whether the current store has an office.
  void CheckIfCurrentStoreEnableHR();
  bool IsCurrStoreEnableHRSystem() const { return isCurrStoreEnableHRSystem; }

  // Whom the current store can hire.
  const std::vector<HRWorkerConfig::Row>& WorkerData() const { return currentMapWorkerData; }
  // None when all are hired.
  std::optional<std::string> GetNextLockedWorkerID() const;

  // Brings those who are hired into the store.
  void SpawnUnlockedWorkers();
  // He has been paid for. Nothing happens when he is hired already.
  void UnlockWorker(const std::string& ID, engine::Callback<> callback = {});
  void UpgradeWorker(const std::string& ID);

  // ---- what his level makes of a worker
  int GetWorkerStackValue(const std::string& ID) const;
  float GetWorkerSpeedValue(const std::string& ID) const;

  // Their workers are gone from the scene.
  void ClearAllMapWorkerReferences();

  // ---- portraits
  void SetWorkerImage(HRWorkerType type, InGameDataManager::SpriteCallback callback);
  void ReleaseWorkerImage(HRWorkerType type);

 protected:
  void Initialize() override { CheckIfCurrentStoreEnableHR(); }

 private:
  void FetchWorkerData();
  HRWorkerConfig::Row FindWorker(const std::string& ID) const;
  void InstantWorker(const HRWorkerConfig::Row& worker, engine::Callback<> callback = {});

  bool isCurrStoreEnableHRSystem = false;
  std::vector<HRWorkerConfig::Row> currentMapWorkerData;
};

}  // namespace game
