#include "game/growth/MapUpgradeConfigTable.h"

#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/OwnedNodes.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveEvents.h"
#include "game/save/StateProperties.h"
#include "game/tables/FlightConfigTable.h"
#include "game/tables/FlightTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/Rows.h"

namespace game {
namespace {

void WalkUpgrades(const framework::FlightTableData& table, MapName map,
                  const std::function<void(const MapUpgradeConfigTable::Row& row)>& use) {
  const auto ownRows = ReadOwnRows<MapUpgradeConfigData>(table, &MapUpgradeConfigData::nodeKey);
  // A step that nobody can ever buy would keep the store from being complete.
  const std::string graph = engine::Replace(table.tableName, "Upgrade", "Unlock");
  const auto isInStore = [&](const std::string& node) {
    return ownRows.empty() || ownRows.Contains(node) || HasNode(graph, node);
  };
  std::vector<MapUpgradeConfigTable::Row> found;
  WalkRows(table, RowKeys::From1,
           engine::Format("MapUpgradeConfigTable: Parse Error!! mapName={0},key = ", map),
           [&](const framework::FlightRowData& data, int place) {
             const auto upgrade = ReadRow<MapUpgradeConfigData>(data, place);
             if (!isInStore(upgrade->nodeKey)) {
               return data.LogError("node_key", engine::Format("there is no {0}", upgrade->nodeKey));
             }
             // What a later table took for the player could never get better.
             const auto* own = ownRows.Find(upgrade->nodeKey);
             if (own && (*own)->Category != upgrade->Category) {
               data.LogError("category", engine::Format("{0} is {1}, and can't be {2}", upgrade->nodeKey,
                                                        (*own)->Category, upgrade->Category));
               upgrade->Category = (*own)->Category;
             }
             found.push_back(upgrade);
             use(upgrade);
           });
  for (const auto& row : FindForgotten(table, ownRows, found, &MapUpgradeConfigData::nodeKey)) use(row);
}

int CountSteps(const std::string& nodeKey) {
  return PlayerPrefsProperties::GetSpeedLevel(nodeKey) + PlayerPrefsProperties::GetStackLevel(nodeKey);
}

// What of a node can get better, and in how many steps.
struct Improvable {
  UpgradeCategory category;
  int stepsLeft;
};
// The first stores keep the levels of animals and machines in a table of its own.
std::optional<Improvable> FindImprovable(const std::string& nodeKey) {
  const auto track = AnimalMachineConfigTable::Instance().TryGetData(nodeKey);
  if (track && AnimalMachineConfigTable::IsUsedIn(track->Map())) {
    if (track->IsMaxLevel()) return {};
    return Improvable{track->Category(), track->TotalLevel() - track->CurrentLevel()};
  }
  const auto row = MapUpgradeConfigTable::Instance().TryGetData(nodeKey);
  if (!row || row->IsMaxLevel()) return {};
  return Improvable{row->Category, row->UpgradeNum() - CountSteps(nodeKey)};
}

void ReadTablesOf(OnCurrentMapSetEvent& event) {
  MapUpgradeConfigTable::Instance().Parse(event.Map);
  MapUnlockConfigTable::Instance().Parse(event.Map);
}
const framework::Hears<OnCurrentMapSetEvent, &ReadTablesOf> readsTables;

}  // namespace

void MapUpgradeConfigTable::Parse() {
  Parse(PlayerPrefsProperties::CurrentMap());
}
void MapUpgradeConfigTable::Parse(MapName map) {
  if (map == MapName::LiveEvent) return ParseLiveEventData();
  Read(FlightTable::GetMapUpgradeTable(map), map);
}
void MapUpgradeConfigTable::ParseLiveEventData() {
  if (const auto& event = LiveEventConfigTable::Instance().CurrentEventData()) {
    Read(FlightTable::GetLiveEventUpgradeTable(event->EventName), MapName::LiveEvent);
  }
}

void MapUpgradeConfigTable::Read(const std::string& tableName, MapName map) {
  FlightConfigTable reader;
  reader.Parse(tableName);
  if (!reader.TableData()) return;
  dataList_.clear();
  dataMap_.clear();
  totalUpgradeNum_ = upgradedNum_ = 0;
  upgradeAvailableCount_ = {
      {UpgradeCategory::Worker, 0}, {UpgradeCategory::Animal, 0}, {UpgradeCategory::Machine, 0}};
  WalkUpgrades(*reader.TableData(), map, [this](const Row& row) { Add(row); });
  isInit_ = true;
  framework::EventCenter::PostEvent<OnMapUpgradeConfigInitEvent>();
}

void MapUpgradeConfigTable::Add(const Row& row) {
  dataList_.push_back(row);
  AddNew(dataMap_, row->nodeKey, row);
  if (row->nodeKey == "-") return;
  totalUpgradeNum_ += row->UpgradeNum();
  upgradedNum_ += CountSteps(row->nodeKey);
}

MapUpgradeConfigTable::Row MapUpgradeConfigTable::TryGetData(const std::string& nodeKey) const {
  const Row* row = dataMap_.Find(nodeKey);
  return row ? *row : nullptr;
}

std::optional<std::vector<MapUpgradeConfigTable::Row>> MapUpgradeConfigTable::GetUpgradeConfigDataList(
    MapName map) {
  const auto table = framework::FlightHelper::GetTableData(FlightTable::GetMapUpgradeTable(map));
  if (!table) return {};
  std::vector<Row> rows;
  WalkUpgrades(*table, map, [&](const Row& row) { rows.push_back(row); });
  return rows;
}

bool MapUpgradeConfigTable::IsUpgradeAvailable(UpgradeCategory category) const {
  const auto count = upgradeAvailableCount_.find(category);
  return count != upgradeAvailableCount_.end() && count->second > 0;
}

int MapUpgradeConfigTable::UpgradesLeft(UpgradeCategory category) const {
  int num = 0;
  for (const auto& node : MapUnlockConfigTable::Instance().DataList()) {
    if (!OwnedNodes::IsNodeUnlocked(node->NodeKey)) continue;
    const auto improvable = FindImprovable(node->NodeKey);
    if (improvable && improvable->category == category) num += improvable->stepsLeft;
  }
  return num;
}

void MapUpgradeConfigTable::AddUpgradeAvailable(const std::string& nodeKey) {
  const auto improvable = FindImprovable(nodeKey);
  if (!improvable) return;
  const auto count = upgradeAvailableCount_.find(improvable->category);
  if (count != upgradeAvailableCount_.end()) ++count->second;
}

void MapUpgradeConfigTable::RemoveUpgradeAvailable(UpgradeCategory category) {
  const auto count = upgradeAvailableCount_.find(category);
  if (count != upgradeAvailableCount_.end()) --count->second;
}

}  // namespace game
