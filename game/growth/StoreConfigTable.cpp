#include "game/growth/StoreConfigTable.h"

#include <algorithm>

#include "game/growth/OwnedNodes.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"

namespace game {

std::vector<MapName> StoreConfigTable::AvailableStores() const {
  std::vector<MapName> maps;
  for (const auto& [map, row] : DataMap()) maps.push_back(map);
  return maps;
}

MapName StoreConfigTable::GetNewestUnlockMap() {
  return PlayerPrefsProperties::UnlockedMaps().back();
}

bool StoreConfigTable::CheckMapUnlockable(MapName map) const {
  const Row store = Find(map);
  const auto& owned = SaveDataManager::Instance().PlayerPropertiesSaveData();
  return store && std::ranges::find(owned, store->RequiredNode) != owned.end();
}

bool StoreConfigTable::CheckNextMapUnlockAndAffordable() const {
  const Row next = Find(OwnedNodes::GetUnlockableMap());
  return next && CheckMapUnlockable(MapName::Map2_Bakery) &&
         next->UnlockPrice < SaveDataManager::Instance().CurrentMoney();
}

}  // namespace game
