#include "game/growth/StoreProgressManager.h"

#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"

namespace game {

float StoreProgressData::StoreProgress() const {
  return TotalUnlockableNum > 0 ? static_cast<float>(UnlockedNodeNum) / static_cast<float>(TotalUnlockableNum)
                                : 0;
}

StoreProgressData StoreProgressManager::DataOf(MapName map) {
  if (!storeProgressDataMap.Contains(map)) InitStoreProgressData(map);
  return ValueOf(storeProgressDataMap, map);
}

void StoreProgressManager::InitStoreProgressData(MapName map) {
  const auto rows = MapUnlockConfigTable::GetUnlockConfigDataList(map);
  if (!rows) return;
  const auto& owned = SaveDataManager::Instance().PlayerPropertiesSaveData();
  StoreProgressData data;
  for (const MapUnlockConfigTable::Row& row : *rows) {
    if (row->BuyItemType == BuyObjectType::INVALID || row->BuyItemType == BuyObjectType::Store) continue;
    ++data.TotalUnlockableNum;
    if (!Contains(owned, row->NodeKey) || !RemodelSystemManager::Instance().IsUnlocked(map, row->NodeKey))
      continue;
    ++data.UnlockedNodeNum;
    if (row->BuyItemType == BuyObjectType::MartExpansion) ++data.UnlockedExpansionNum;
  }
  storeProgressDataMap[map] = data;
}

void StoreProgressManager::IncrementUnlockedNum(MapName map, bool isExpansion) {
  StoreProgressData* data = storeProgressDataMap.Find(map);
  if (!data) return InitStoreProgressData(map);  // which finds the new node in the save
  ++data->UnlockedNodeNum;
  if (isExpansion) ++data->UnlockedExpansionNum;
}

void StoreProgressManager::ResetUnlockedNum(MapName map) {
  if (StoreProgressData* data = storeProgressDataMap.Find(map)) data->UnlockedNodeNum = 0;
}

void StoreProgressManager::ReloadAllStoreProgressData() {
  const auto counted = storeProgressDataMap;
  for (const auto& [map, data] : counted) InitStoreProgressData(map);
}

}  // namespace game
