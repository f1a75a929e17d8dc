#include "game/growth/OwnedNodes.h"

#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/save/SaveDataManager.h"

namespace game {

bool OwnedNodes::IsNodeUnlocked(const std::string& key) {
  return SaveDataManager::Instance().HasBought(key) &&
         RemodelSystemManager::Instance().IsUnlockedInCurrentStoreLevel(key);
}

MapName OwnedNodes::GetUnlockableMap() {
  const SaveDataManager& player = SaveDataManager::Instance();
  const StoreConfigTable& stores = StoreConfigTable::Instance();
  for (const MapName map : stores.AvailableStores()) {
    if (map != MapName::Map6_FastFoodRestaurant && !player.IsStoreUnlock(map) &&
        player.HasBought(stores.GetStoreRequiredNode(map))) {
      return map;
    }
  }
  return MapName::None;
}

}  // namespace game
