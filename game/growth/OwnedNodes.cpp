#include "game/growth/OwnedNodes.h"

#include <algorithm>
#include <set>

#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"

namespace game {
namespace {

void OpenRoom(const std::string& key) {
  SaveDataManager& player = SaveDataManager::Instance();
  const MapName map = PlayerPrefsProperties::CurrentMap();
  if (!player.HasBought(key)) player.AddPlayerProperties(key);
  RemodelSystemManager::Instance().MatchUnlockNodeLevel(key);
  StoreProgressManager::Instance().IncrementUnlockedNum(map, true);
  player.IncrementUpgradeCounts(map);
}

void OpenRoomsBefore(const MapUnlockConfigData& node, std::set<std::string>& seen) {
  for (const std::string& key : node.RequiredNodeList) {
    const auto before = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
    if (!before || !seen.insert(key).second) continue;
    if (before->BuyItemType == BuyObjectType::MartExpansion && !OwnedNodes::IsNodeUnlocked(key))
      OpenRoom(key);
    OpenRoomsBefore(*before, seen);
  }
}

}  // namespace

bool OwnedNodes::IsNodeUnlocked(const std::string& key) {
  if (!SaveDataManager::Instance().HasBought(key)) return false;
  if (RemodelSystemManager::Instance().IsUnlockedInCurrentStoreLevel(key)) return true;
  const auto node = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
  return node && node->BuyItemType == BuyObjectType::Store &&
         std::ranges::all_of(node->RequiredNodeList, &OwnedNodes::IsNodeUnlocked);
}

void OwnedNodes::FollowPlan() {
  SaveDataManager& player = SaveDataManager::Instance();
  for (const auto& store : StoreConfigTable::Instance().DataList()) {
    const std::string& pad = store->RequiredNode;
    const bool isSoldHere = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(pad) != nullptr;
    if (isSoldHere && player.IsStoreUnlock(store->Map) && !player.HasBought(pad))
      player.AddPlayerProperties(pad);
  }
  std::set<std::string> seen;
  for (const auto& node : MapUnlockConfigTable::Instance().DataList()) {
    if (node->BuyItemType == BuyObjectType::Building && IsNodeUnlocked(node->NodeKey)) {
      OpenRoomsBefore(*node, seen);
    }
  }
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
