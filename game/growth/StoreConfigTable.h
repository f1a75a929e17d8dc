#pragma once

#include "game/tables/KeyedTable.h"
#include "game/terms/MapName.h"

namespace game {

struct StoreData {
  MapName Map = MapName::None;
  std::string StoreName;  // a text's key
  int UnlockPrice = 0;
  std::string RequiredNode;  // of the store before
  int StartMoney = 0;
  int MaxIncome = 0;
  float IncomePerUnlock = 0;
  float RewardFactor = 1;  // how many times as much is sold in a minute as in the first store

  static ColumnList<StoreData> Columns();
  void OnRead(const std::string&, int place) { Map = static_cast<MapName>(place); }
};

// The stores of the town.
class StoreConfigTable : public KeyedTable<StoreConfigTable, StoreData, &StoreData::Map> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_CONFIG;
  static constexpr RowKeys KEYS = RowKeys::From0;

  std::vector<MapName> AvailableStores() const;
  MapName LastMap() const { return DataList().empty() ? MapName::None : DataList().back()->Map; }
  static MapName GetNewestUnlockMap();

  // None for what is no store; so is everything else that is asked of it.
  Row TryGetStoreData(MapName map) const { return Find(map); }
  bool CheckMapAvailable(MapName map) const { return Find(map) != nullptr; }
  int GetStoreStartMoney(MapName map) const { return Get(map).StartMoney; }
  int GetStoreMaxIncome(MapName map) const { return Get(map).MaxIncome; }
  std::string GetStoreRequiredNode(MapName map) const { return Get(map).RequiredNode; }

  bool CheckMapUnlockable(MapName map) const;
  bool CheckNextMapUnlockAndAffordable() const;

 protected:
  void Add(Row row) override;

 private:
  StoreData Get(MapName map) const {
    const Row row = Find(map);
    return row ? *row : StoreData();
  }
};

}  // namespace game
