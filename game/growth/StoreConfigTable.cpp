#include "game/growth/StoreConfigTable.h"

#include <algorithm>

#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/OwnedNodes.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/tables/VitalColumn.h"

namespace game {
namespace {

constexpr const char* kClosed = "-";  // to everybody

// A store is opened by a thing of the store before. If that has none of the name, nobody would ever get any
// further, so that the last one of its things counts.
std::string FindOpener(const StoreData& store, MapName before) {
  const auto graph = MapUnlockConfigTable::GetUnlockConfigDataList(before);
  if (!graph || graph->empty() || store.RequiredNode == kClosed) return store.RequiredNode;
  for (const auto& node : *graph) {
    if (node->NodeKey == store.RequiredNode) return store.RequiredNode;
  }
  framework::FlightFaults::Log(
      engine::Format("StoreConfig: {0}, required_node: there is no \"{1}\", so \"{2}\" counts", store.Map,
                     store.RequiredNode, graph->back()->NodeKey));
  return graph->back()->NodeKey;
}

}  // namespace

ColumnList<StoreData> StoreData::Columns() {
  return {{"store_name", &StoreData::StoreName},
          {"unlock_price", &StoreData::UnlockPrice, kPrices},
          {"required_node", &StoreData::RequiredNode},
          {"start_money", &ReadVital<&StoreData::StartMoney>},
          {"max_income", &StoreData::MaxIncome, kPrices},
          {"income_per_unlock", &StoreData::IncomePerUnlock, kPrices},
          {"reward_factor", &StoreData::RewardFactor, AtLeast(0.01)}};
}

// Number 6 is taken by a store that is gone. Its row only keeps the place.
void StoreConfigTable::Add(Row row) {
  if (row->Map == MapName::Map6_FastFoodRestaurant) return;
  RequireStore(static_cast<int>(row->Map) + 1);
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
