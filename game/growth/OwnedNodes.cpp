#include "game/growth/OwnedNodes.h"

#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"

namespace game {

bool OwnedNodes::IsNodeUnlocked(const std::string& key) {
  return Contains(SaveDataManager::Instance().PlayerPropertiesSaveData, key) &&
         RemodelSystemManager::Instance().IsUnlockedInCurrentStoreLevel(key);
}

MapName OwnedNodes::GetUnlockableMap() {
  const SaveDataManager& player = SaveDataManager::Instance();
  const StoreConfigTable& stores = StoreConfigTable::Instance();
  for (const MapName map : stores.AvailableStores()) {
    if (map != MapName::Map6_FastFoodRestaurant && !player.IsStoreUnlock(map) &&
        Contains(player.PlayerPropertiesSaveData, stores.GetStoreRequiredNode(map))) {
      return map;
    }
  }
  return MapName::None;
}

}  // namespace game
