#include "game/growth/HRWorkerConfig.h"

#include <algorithm>
#include <set>

#include "game/growth/GrowthProperties.h"
#include "game/growth/InStore.h"
#include "game/save/SaveDataManager.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

engine::PerRun<std::set<std::string>> workersOnTheirWay;

}  // namespace

ColumnList<HRWorkerData> HRWorkerData::Columns() {
  return {{"Store", &HRWorkerData::store_},
          {"Key", &HRWorkerData::key_},
          {"NameKey", &HRWorkerData::nameKey_},
          {"UnlockPrice", &HRWorkerData::unlockPrice_, AtLeast(-1)},
          {"UnlockGemPrice", &HRWorkerData::unlockGemPrice_, kPrices},
          {"UpgradePrice", &HRWorkerData::upgradePrice_, {"-"}, kLevelPrices},
          {"Type", &HRWorkerData::appearanceType_, AtLeast(0)},
          {"UnlockPrestigeCondiction", &HRWorkerData::unlockPrestigeCondition_, kCounts},
          {"RequireNode", [](const std::string& cell, HRWorkerData& worker) {
             if (!cell.empty() && cell != "-") RequireNode(cell);
             worker.requireNode_ = cell;
           }}};
}

void HRWorkerData::OnRead(const std::string&, int) {
  RequireStore(store_);
  id_ = engine::Format("{0}_{1}", store_, key_);
  // There are four looks, which come round again.
  appearanceType_ = static_cast<HRWorkerType>(static_cast<int>(appearanceType_) % 4);
}

std::string HRWorkerData::GetLocalizeName() const {
  // A single letter stands behind the word.
  return engine::ToUtf16(nameKey_).size() == 1 ? LocalizationHelperBase::FormatText("Worker", nameKey_)
                                               : LocalizationHelperBase::GetText(nameKey_);
}

std::optional<std::string> HRWorkerData::MissingNode() const {
  if (requireNode_ == "-" || SaveDataManager::Instance().HasBought(requireNode_)) return {};
  return requireNode_;
}
bool HRWorkerData::canUnlock() const {
  const auto levels = PlayerPrefsProperties::StoreLevel();
  const int* level = levels.Find(Map());
  return (level ? *level : 0) >= unlockPrestigeCondition_ && !MissingNode();
}
bool HRWorkerData::IsUnlocked() const {
  return SaveDataManager::Instance().HasBought(id_);
}

int HRWorkerData::GetGemUpgradePrice() const {
  return (CurrentLevel() + 4) / 4;
}
int HRWorkerData::CurrentLevel() const {
  return SaveDataManager::Instance().GetNodeLevel(id_);
}

HRWorkerController* HRWorkerData::WorkerInGame() const {
  return InStore<HRWorkerController>::Find(id_);
}
bool HRWorkerData::IsSpawning() const {
  return workersOnTheirWay->contains(id_);
}
void HRWorkerData::BeginSpawn() {
  workersOnTheirWay->insert(id_);
}
void HRWorkerData::CancelSpawn() {
  workersOnTheirWay->erase(id_);
}
void HRWorkerData::SetMapWorker(engine::Ref<HRWorkerController> worker) {
  InStore<HRWorkerController>::Set(id_, std::move(worker));
  CancelSpawn();
}

void HRWorkerConfig::Clear() {
  RowTable::Clear();
  workerDataMap_.clear();
}

void HRWorkerConfig::Add(Row row) {
  workerDataMap_[row->Map()].push_back(row);
  RowTable::Add(std::move(row));
}

// Whoever was hired stays, also where a later table misnames him.
void HRWorkerConfig::OnParsed() {
  const auto table = FindTable(NAME, MAY_BE_MISSING);
  if (!table) return;
  for (const Row& worker : ReadForgotten(*table, DataList(), &HRWorkerData::ID, &HRWorkerData::IsUnlocked)) {
    Add(worker);
  }
}

}  // namespace game
