#include "game/growth/MapUnlockConfigTable.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "framework/FlightHelper.h"
#include "game/growth/OwnedNodes.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/FlightConfigTable.h"
#include "game/tables/FlightTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/Rows.h"
#include "game/tables/VitalColumn.h"
#include "game/terms/Amount.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

constexpr std::string_view kKind = "buy_item_type";
constexpr std::string_view kWorker = "type_enum";
constexpr std::string_view kPayment = "node_unlock_method";
constexpr std::string_view kName = "item_name";

void ReadBuyItemType(const framework::FlightRowData& row, std::string_view column,
                     MapUnlockConfigData& data) {
  const auto cell = row.GetValue<std::string>(column);
  const auto number = engine::ParseNumber<int>(cell);
  const auto type = number ? static_cast<BuyObjectType>(*number)
                           : engine::ParseEnum<BuyObjectType>(cell, true).value_or(BuyObjectType::INVALID);
  if (type >= BuyObjectType::Worker && type < BuyObjectType::TYPE_NUM) {
    data.BuyItemType = type;
  } else {
    row.LogError(column, "nothing that can be bought is called \"" + cell + "\"");
  }
}

void ReadRequiredNodes(const std::string& cell, MapUnlockConfigData& data) {
  data.IsRoot = cell == "-";
  if (data.IsRoot) return;
  data.RequiredNodeList = framework::StringApi::SplitToList<std::string>(cell, ',', engine::EmptyParts::Drop);
}

// Of the event that is running, or was the last one.
std::string LiveEventTable() {
  const LiveEventConfigTable& calendar = LiveEventConfigTable::Instance();
  const auto& event =
      calendar.CurrentEventData() ? calendar.CurrentEventData() : calendar.PreviousEventData();
  return event ? FlightTable::GetLiveEventUnlockTable(event->EventName) : "";
}

using Nodes = engine::OrderedMap<std::string, MapUnlockConfigTable::Row>;

// An event begins without money: its first things are had for energy.
bool IsBeforeMoney(const Nodes& nodes, const MapUnlockConfigData& node) {
  const auto isForEnergy = [&](const std::string& key) {
    const auto* before = nodes.Find(key);
    return before && (*before)->NodeUnlockMethod == NodeUnlockMethod::Energy;
  };
  return isForEnergy(node.NodeKey) && std::ranges::all_of(node.RequiredNodeList, isForEnergy);
}

// A later table can't turn a till into a person, or a cashier into somebody else: who and what there is
// stands in the scene. Nor can it ask for money before there is any, or take away a thing's name.
void KeepWhatTheSceneNeeds(const Nodes& ownNodes, const framework::FlightRowData& row,
                           MapUnlockConfigData& node) {
  const auto* found = ownNodes.Find(node.NodeKey);
  if (!found) return;
  const MapUnlockConfigData& own = **found;
  const auto keep = [&](std::string_view column, const auto& was, auto& is) {
    if (is == was) return;
    row.LogError(column, engine::Format("{0} is {1}, and can't be {2}", node.NodeKey, was, is));
    is = was;
  };
  keep(kKind, own.BuyItemType, node.BuyItemType);
  keep(kWorker, own.WorkerType, node.WorkerType);
  if (IsBeforeMoney(ownNodes, own)) keep(kPayment, own.NodeUnlockMethod, node.NodeUnlockMethod);
  if (node.DisplayName().empty()) keep(kName, own.ItemName, node.ItemName);
}

// Only a later version has a place for some things, and nobody can buy them in this one. What waits for such
// a thing waits for what that would have waited for.
void LeaveOutUnplaced(const Nodes& ownNodes, const std::string& table,
                      std::vector<MapUnlockConfigTable::Row>& rows) {
  const auto isUnplaced = [&](const auto& row) { return !ownNodes.Contains(row->NodeKey); };
  for (auto found = rows.begin(); (found = std::ranges::find_if(rows, isUnplaced)) != rows.end();) {
    const MapUnlockConfigTable::Row gone = *found;
    rows.erase(found);
    framework::FlightFaults::Log(engine::Format("{0}: there is no {1}", table, gone->NodeKey));
    for (const auto& row : rows) {
      auto& required = row->RequiredNodeList;
      if (std::erase(required, gone->NodeKey) == 0) continue;
      for (const std::string& before : gone->RequiredNodeList) AddOnce(required, before);
      row->IsRoot = gone->IsRoot && required.empty();
    }
  }
}

std::vector<MapUnlockConfigTable::Row> ReadRows(const framework::FlightTableData& table, MapName map) {
  const Nodes ownNodes = ReadOwnRows<MapUnlockConfigData>(table, &MapUnlockConfigData::NodeKey);
  std::vector<MapUnlockConfigTable::Row> rows;
  WalkRows(table, RowKeys::From1,
           engine::Format("MapUnlockConfigTable: Parse Error!! mapName={0},key = ", map),
           [&](const framework::FlightRowData& data, int place) {
             rows.push_back(ReadRow<MapUnlockConfigData>(data, place));
             MapUnlockConfigData& node = *rows.back();
             node.mapParsed = map;
             KeepWhatTheSceneNeeds(ownNodes, data, node);
             // In an event nobody knows whether it is money or energy. The town's stores know no energy.
             const bool isForMoney = node.NodeUnlockMethod == NodeUnlockMethod::Invalid ||
                                     node.NodeUnlockMethod == NodeUnlockMethod::Energy;
             if (isForMoney && map != MapName::LiveEvent) node.NodeUnlockMethod = NodeUnlockMethod::Money;
           });
  if (!ownNodes.empty()) LeaveOutUnplaced(ownNodes, table.tableName, rows);
  return rows;
}

// What somebody waits for, and nobody ever comes to; none in a sound graph.
std::optional<std::string> FindDeadEnd(const std::vector<MapUnlockConfigTable::Row>& rows) {
  std::set<std::string> reached;
  const auto isReached = [&](const std::string& key) { return reached.contains(key); };
  for (size_t before = 1; before != reached.size();) {
    before = reached.size();
    for (const auto& row : rows) {
      const auto& required = row->RequiredNodeList;
      const bool isNext = row->IsRoot || (!required.empty() && std::ranges::all_of(required, isReached));
      const bool isForSale =
          row->BuyItemType != BuyObjectType::INVALID && row->NodeUnlockMethod != NodeUnlockMethod::Invalid;
      if (isNext && isForSale) reached.insert(row->NodeKey);
    }
  }
  if (reached.empty()) return rows.empty() ? "" : rows.front()->NodeKey;
  for (const auto& row : rows) {
    const auto missing = std::ranges::find_if_not(row->RequiredNodeList, isReached);
    if (missing != row->RequiredNodeList.end()) return *missing;
  }
  return {};
}

// Whoever plays a graph with a dead end is stuck in his store, so that the game's own counts instead.
std::vector<MapUnlockConfigTable::Row> ReadGraph(const std::string& name,
                                                 const framework::FlightTableData& table, MapName map) {
  auto rows = ReadRows(table, map);
  const auto deadEnd = FindDeadEnd(rows);
  const auto builtIn = deadEnd ? FindOwnTable(table) : nullptr;
  if (!builtIn) return rows;
  framework::FlightFaults::Log(engine::Format(
      "{0}: nobody can ever buy \"{1}\", so the table that the game came with counts", name, *deadEnd));
  return ReadRows(*builtIn, map);
}

}  // namespace

ColumnList<MapUnlockConfigData> MapUnlockConfigData::Columns() {
  return {{kKind, &ReadBuyItemType},
          {"price", &ReadVital<&MapUnlockConfigData::BasePrice, 0>},
          {"rv_rquired_num", &MapUnlockConfigData::RvRequiredNum, Between(0, 100)},
          {"node_key", &MapUnlockConfigData::NodeKey},
          {"required_node", &ReadRequiredNodes},
          {"pan_camera_on_reveal_node", &MapUnlockConfigData::PanCameraOnRevealNode},
          {"is_next_required_node", &MapUnlockConfigData::IsNextRequiredNode},
          {kName, &MapUnlockConfigData::ItemName},
          {kPayment, &MapUnlockConfigData::NodeUnlockMethod, Named()},
          {kWorker, &MapUnlockConfigData::WorkerType, Named()}};
}

std::string MapUnlockConfigData::DisplayName() const {
  return LocalizationHelperBase::GetText(ItemName.substr(0, ItemName.find_last_not_of("0123456789") + 1));
}

int MapUnlockConfigData::Price() const {
  const int level = RemodelSystemManager::Instance().GetStoreLevel(mapParsed);
  const float price =
      static_cast<float>(BasePrice) * RemodelConfigTable::Instance().GetNodeCostMultiplier(mapParsed, level);
  return ToAmount(price);
}

bool MapUnlockConfigData::CheckAllRequirements() const {
  return std::ranges::all_of(RequiredNodeList,
                             [this](const std::string& key) { return CheckRequirement(key); });
}

bool MapUnlockConfigData::CheckRequirement(const std::string& key) const {
  if (key.empty()) return true;
  if (BuyItemType != BuyObjectType::Store) return OwnedNodes::IsNodeUnlocked(key);
  const auto& owned = SaveDataManager::Instance().PlayerPropertiesSaveData();
  return std::ranges::find(owned, key) != owned.end();
}

void MapUnlockConfigTable::Parse() {
  Parse(PlayerPrefsProperties::CurrentMap());
}
void MapUnlockConfigTable::Parse(MapName map) {
  if (map == MapName::LiveEvent) return ParseLiveEvent();
  Read(FlightTable::GetMapUnlockTable(map), map);
}
void MapUnlockConfigTable::ParseLiveEvent() {
  if (const auto& event = LiveEventConfigTable::Instance().CurrentEventData()) {
    Read(FlightTable::GetLiveEventUnlockTable(event->EventName), MapName::LiveEvent);
  }
}
void MapUnlockConfigTable::OnFlightUpdate() {
  // The graph of an event that has just been taken off is played to its end.
  if (map_ == MapName::LiveEvent && !framework::FlightHelper::GetTableData(tableName_)) return;
  Read(tableName_, map_);
}

void MapUnlockConfigTable::Read(const std::string& tableName, MapName map) {
  tableName_ = tableName;
  map_ = map;
  FlightConfigTable reader;
  reader.Parse(tableName);
  if (!reader.TableData()) return;
  dataList_ = ReadGraph(tableName, *reader.TableData(), map);
  Link();
}

void MapUnlockConfigTable::Link() {
  rootKey_.clear();
  unlockConfigDataRegistry_.clear();
  for (const Row& row : dataList_) {
    if (row->IsRoot) rootKey_ = row->NodeKey;
    if (!unlockConfigDataRegistry_.Contains(row->NodeKey)) unlockConfigDataRegistry_[row->NodeKey] = row;
  }
  for (const Row& row : dataList_) {
    for (const std::string& required : row->RequiredNodeList) {
      if (const Row before = TryGetUnlockConfigData(required)) before->NextNodeList.push_back(row->NodeKey);
    }
  }
}

MapUnlockConfigTable::Row MapUnlockConfigTable::TryGetUnlockConfigData(const std::string& key) const {
  const Row* row = unlockConfigDataRegistry_.Find(key);
  return row ? *row : nullptr;
}

std::optional<std::vector<MapUnlockConfigTable::Row>> MapUnlockConfigTable::GetUnlockConfigDataList(
    MapName map) {
  const std::string name = map == MapName::LiveEvent ? LiveEventTable() : FlightTable::GetMapUnlockTable(map);
  const auto table = framework::FlightHelper::GetTableData(name);
  return table ? std::optional(ReadGraph(name, *table, map)) : std::nullopt;
}

}  // namespace game
