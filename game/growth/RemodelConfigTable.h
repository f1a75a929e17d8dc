#pragma once

#include "game/tables/KeyedTable.h"

namespace game {

enum class MapName : int;

// What a level of a store changes.
struct RemodelData {
  std::string key;  // "store1_0" for the first store before it is ever built anew
  int gem_reward = 0;
  int cash_reward = 0;
  int base_income = 0;
  int max_income = 0;
  float node_cost_multiplier = 1;
  float build_timer = 0;    // seconds
  float node_capacity = 1;  // times what stations hold otherwise
  int max_customers = 8;
  int booth_limit = 4;
  float min_spawn_frequency = 0;  // seconds between two customers
  float max_spawn_frequency = 0;
  int item_count_limit_max = 3;
  int item_count_limit_min = 1;

  static ColumnList<RemodelData> Columns();
  void OnRead(const std::string& rowKey, int) { key = rowKey; }
};

// Every getter gives what holds for all stores while none can be built anew.
class RemodelConfigTable : public KeyedTable<RemodelConfigTable, RemodelData, &RemodelData::key> {
 public:
  static constexpr std::string_view NAME = FlightTable::REMODEL_CONFIG;

  // None where there is no such row.
  Row GetData(MapName map, int level) const;

  int GetGemReward(MapName map, int level) const;
  int GetCashReward(MapName map, int level) const;
  int GetBaseIncome(MapName map, int level) const;
  int GetMaxIncome(MapName map, int level) const;
  float GetNodeCostMultiplier(MapName map, int level) const;
  float GetBuildTimer(MapName map, int level) const;
  float GetNodeCapacityMultiplier(MapName map, int level) const;
  int GetMaxCustomer(MapName map, int level) const;
  int GetBoothLimit(MapName map, int level) const;
  float GetMinSpawnFrequency(MapName map, int level) const;
  float GetMaxSpawnFrequency(MapName map, int level) const;
  int GetMaxItemCount(MapName map, int level) const;
  int GetMinItemCount(MapName map, int level) const;

 private:
  template <class T>
  T Get(MapName map, int level, T RemodelData::*member, T otherwise) const;
};

}  // namespace game
