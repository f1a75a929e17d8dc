#pragma once

#include "game/tables/KeyedTable.h"
#include "game/terms/MapName.h"

namespace game {

// Of a store, with an entry for each level from 1 on. A higher level has what the last one has.
struct StorePrestigeSystemData {
  MapName Map = MapName::None;
  std::vector<int> GemReward;
  std::vector<int> CashReward;
  std::vector<int> MaxIncome;
  std::vector<float> PlotPriceMultiplier;
  std::vector<float> IncomePerUnlock;  // may be empty

  static ColumnList<StorePrestigeSystemData> Columns();
  void OnRead(const std::string&, int place) { Map = static_cast<MapName>(place); }
};

// What a store gives when the player begins it anew.
class PrestigeSystemConfigTable
    : public KeyedTable<PrestigeSystemConfigTable, StorePrestigeSystemData, &StorePrestigeSystemData::Map> {
 public:
  static constexpr std::string_view NAME = FlightTable::PRESTIGE_REWARDS;

  int GetMaxStoreLevel(MapName map) const;
  int GetGemReward(MapName map) const;
  int GetCashReward(MapName map) const;
  int GetMaxIncome(MapName map, int level = 1) const;
  float GetPlotPriceMultiplier(MapName map) const;
  float GetIncomePerUnlcok(MapName map, int level = 1) const;

 private:
  template <class T>
  T Get(MapName map, int level, std::vector<T> StorePrestigeSystemData::*list, T otherwise) const;
};

}  // namespace game
