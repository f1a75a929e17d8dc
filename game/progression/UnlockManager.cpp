#include "game/progression/UnlockManager.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/tables/config/StoreConfigTable.h"
#include "game/tables/save/PlayerPrefsProperties.h"
#include "game/tables/save/SaveDataManager.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<UnlockManager> registered;

template <class List, class T>
bool Contains(const List& list, const T& item) {
  return std::ranges::find(list, item) != list.end();
}

}  // namespace

void UnlockManager::Init() {
  framework::EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

bool UnlockManager::IsNodeUnlocked(const std::string& key) {
  return Contains(SaveDataManager::Instance().PlayerPropertiesSaveData, key);
}

MapName UnlockManager::GetUnlockableMap() {
  const auto unlocked = PlayerPrefsProperties::UnlockedMaps();
  const StoreConfigTable& stores = StoreConfigTable::Instance();
  for (const MapName map : stores.AvailableStores()) {
    if (map != MapName::Map6_FastFoodRestaurant && IsNodeUnlocked(stores.GetStoreRequiredNode(map)) &&
        !Contains(unlocked, map)) {
      return map;
    }
  }
  return MapName::None;
}

}  // namespace game
