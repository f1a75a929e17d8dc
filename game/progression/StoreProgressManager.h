#pragma once

#include "framework/Singleton.h"
#include "game/terms/MapName.h"

namespace game {

// How much of each store the player has bought.
class StoreProgressManager : public framework::Singleton<StoreProgressManager> {
 public:
  int GetStoreTotalUnlockedExpansionNum(MapName map);
  // From another save.
  void ReloadAllStoreProgressData() {}
};

}  // namespace game
