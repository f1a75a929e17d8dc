#include "game/growth/RemodelSystemManager.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {

namespace Saved = PlayerPrefsProperties;

void RemodelSystemManager::UpdateStatus() {
  const bool wasOpen = IsEnableAndUnlockRemodel();
  isEnableRemodelSystem = EnableFeatureTable::EnableRemodelSystem();
  storeCompletedNum = static_cast<int>(
      std::ranges::count_if(SaveDataManager::Instance().UnlockedMapSaveData(), [&](MapName map) {
        return GetStoreLevel(map) > 0 || StoreProgressManager::Instance().GetStoreProgress(map) >= 1;
      }));
  // Who has rebuilt a store may go on, also when others have got new things that he hasn't bought yet.
  isRemodelUnlock = storeCompletedNum >= GameConfigTable::RemodelUnlockStoreNum() ||
                    std::ranges::any_of(Saved::StoreLevel(), [](const auto& store) { return store.second > 0; });
  // Which nodes count has just changed.
  if (IsEnableAndUnlockRemodel() != wasOpen) StoreProgressManager::Instance().ReloadAllStoreProgressData();
}

// ---- stores

int RemodelSystemManager::GetStoreLevel(MapName map) const {
  return ValueOf(Saved::StoreLevel(), map);
}
int RemodelSystemManager::GetCurrentStoreLevel() const {
  return GetStoreLevel(Saved::CurrentMap());
}
bool RemodelSystemManager::IsCurrentStoreRemodel() const {
  return IsStoreRemodel(Saved::CurrentMap());
}

void RemodelSystemManager::IncrementStoreLevel(MapName map) {
  Saved::StoreLevel.Change([&](auto& levels) { ++levels[map]; });
  ResetUpgrades(map);
  StoreProgressManager::Instance().ResetUnlockedNum(map);
  framework::EventCenter::PostEvent(OnCollectIdleIncome{.MapName = map});
  SaveDataManager::Instance().ResetProducedNum(map);
}

void RemodelSystemManager::ResetUpgrades(MapName map) {
  const auto rows = MapUpgradeConfigTable::GetUpgradeConfigDataList(map);
  if (!rows) return;
  const auto forget = [&](auto& levels) {
    for (const auto& row : *rows) levels.Remove(row->nodeKey);
  };
  Saved::RemodelStackLevel.Change(forget);
  Saved::RemodelSpeedLevel.Change(forget);
}

// ---- nodes

int RemodelSystemManager::GetUnlockNodeLevel(const std::string& key) const {
  return ValueOf(Saved::UnlockNodeLevel(), key);
}
void RemodelSystemManager::CheckIfIncrementUnlockNodeLevel(const std::string& key) {
  if (!IsEnableAndUnlockRemodel()) return;
  Saved::UnlockNodeLevel.Change([&](auto& levels) { ++levels[key]; });
}
void RemodelSystemManager::MatchUnlockNodeLevel(const std::string& key) {
  const int level = GetCurrentStoreLevel();
  if (GetUnlockNodeLevel(key) >= level) return;
  Saved::UnlockNodeLevel.Change([&](auto& levels) { levels[key] = level; });
}

bool RemodelSystemManager::IsUnlocked(MapName map, const std::string& key) const {
  return !IsEnableAndUnlockRemodel() || GetUnlockNodeLevel(key) >= GetStoreLevel(map);
}
bool RemodelSystemManager::IsUnlockedInCurrentStoreLevel(const std::string& key) const {
  return IsUnlocked(Saved::CurrentMap(), key);
}

// ---- buildings that take their time

bool RemodelSystemManager::IsContructingNode(const std::string& key) const {
  return IsEnableAndUnlockRemodel() && Saved::ConstructingNodeEndTime().Contains(key);
}
engine::DateTime RemodelSystemManager::GetContructingNodeEndTime(const std::string& key) const {
  const int64_t* ticks = Saved::ConstructingNodeEndTime().Find(key);
  return ticks ? engine::DateTime(*ticks) : engine::DateTime::Max();
}
void RemodelSystemManager::SetContructingNodeEndTime(const std::string& key, engine::DateTime end) {
  Saved::ConstructingNodeEndTime.Change([&](auto& ends) { ends[key] = end.Ticks(); });
}
void RemodelSystemManager::RemoveContructingNodeEndTime(const std::string& key) {
  Saved::ConstructingNodeEndTime.Change([&](auto& ends) { ends.Remove(key); });
}

}  // namespace game
