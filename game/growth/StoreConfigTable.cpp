#include "game/growth/StoreConfigTable.h"

#include <algorithm>

#include "framework/FlightHelper.h"
#include "game/growth/OwnedNodes.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"

namespace game {
namespace {

constexpr const char* kClosed = "-";  // to everybody

// A store is opened by a thing of the store before. If that has none of the name, nobody would ever get any
// further, so that the last one of its things counts.
std::string FindOpener(const StoreData& store, MapName before) {
  const auto graph = framework::FlightHelper::GetTableData(FlightTable::GetMapUnlockTable(before));
  if (!graph || store.RequiredNode == kClosed) return store.RequiredNode;
  std::string last;
  for (const framework::FlightRowData& node : *graph) {
    last = node.GetValue<std::string>("node_key");
    if (last == store.RequiredNode) return last;
  }
  framework::BvDebug::LogErrorFormat("StoreConfigTable",
                                     "{0}, required_node: there is no \"{1}\", so \"{2}\" counts", store.Map,
                                     store.RequiredNode, last);
  return last;
}

}  // namespace

// Number 6 is taken by a store that is gone. Its row only keeps the place.
void StoreConfigTable::Add(Row row) {
  if (row->Map == MapName::Map6_FastFoodRestaurant) return;
  if (!DataList().empty()) row->RequiredNode = FindOpener(*row, LastMap());
  KeyedTable::Add(std::move(row));
}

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
