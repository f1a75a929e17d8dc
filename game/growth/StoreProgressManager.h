#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Singleton.h"

namespace game {

enum class MapName : int;

struct StoreProgressData {
  int UnlockedNodeNum = 0;
  int UnlockedExpansionNum = 0;
  int TotalUnlockableNum = 0;

  float StoreProgress() const;  // 1 when all is bought
};

// How much of each store the player has bought. It is counted from the save when somebody first asks for a
// store, and kept up from then on. A store without a graph has nothing to buy.
class StoreProgressManager : public framework::Singleton<StoreProgressManager> {
 public:
  float GetStoreProgress(MapName map) { return DataOf(map).StoreProgress(); }
  int GetStoreUnlockNum(MapName map) { return DataOf(map).UnlockedNodeNum; }
  int GetStoreTotalUnlockableNum(MapName map) { return DataOf(map).TotalUnlockableNum; }
  int GetStoreTotalUnlockedExpansionNum(MapName map) { return DataOf(map).UnlockedExpansionNum; }

  // Another node is bought, and saved already.
  void IncrementUnlockedNum(MapName map, bool isExpansion);
  // The store is built anew.
  void ResetUnlockedNum(MapName map);
  // From another save, or for another live event.
  void ReloadAllStoreProgressData();

 private:
  StoreProgressData DataOf(MapName map);
  void InitStoreProgressData(MapName map);

  engine::OrderedMap<MapName, StoreProgressData> storeProgressDataMap;
};

}  // namespace game
