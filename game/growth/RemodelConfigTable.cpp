#include "game/growth/RemodelConfigTable.h"

#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/VitalColumn.h"

namespace game {

ColumnList<RemodelData> RemodelData::Columns() {
  return {{"gem_reward", &RemodelData::gem_reward, kPrices},
          {"cash_reward", &RemodelData::cash_reward, kPrices},
          {"base_income", &RemodelData::base_income, kPrices},
          {"max_income", &ReadVital<&RemodelData::max_income>},
          {"node_cost_multiplier", &RemodelData::node_cost_multiplier, kCounts},
          {"build_timer", &RemodelData::build_timer, kCounts},
          {"node_capacity", &RemodelData::node_capacity, Between(0.01, 100)},
          {"max_customers", &RemodelData::max_customers, Between(1, 100)},
          {"booth_limit", &RemodelData::booth_limit, Between(1, 100)},
          {"min_spawn_freuency", &RemodelData::min_spawn_frequency, kPauses},
          {"max_spawn_freuency", &RemodelData::max_spawn_frequency, kPauses},
          {"item_count_limit_max", &RemodelData::item_count_limit_max, Between(1, 100)},
          {"item_count_limit_min", &RemodelData::item_count_limit_min, Between(1, 100)}};
}

RemodelConfigTable::Row RemodelConfigTable::GetData(MapName map, int level) const {
  if (level < 0 || level > RemodelSystemManager::kHighestLevel) {
    framework::BvDebug::LogWarningFormat("RemodelConfig : star index wrong !! MapName= {0}, Level= {1}", map,
                                         level);
    return nullptr;
  }
  if (map == MapName::Map6_FastFoodRestaurant) {
    framework::BvDebug::LogError("RemodelConfig : invalid map!!");
    return nullptr;
  }
  // That store has no number, so the ones behind it move up.
  const int store = static_cast<int>(map) + (map < MapName::Map6_FastFoodRestaurant ? 1 : 0);
  return Find(engine::Format("store{0}_{1}", store, level));
}

template <class T>
T RemodelConfigTable::Get(MapName map, int level, T RemodelData::*member, T otherwise) const {
  if (!RemodelSystemManager::Instance().IsEnableAndUnlockRemodel()) return otherwise;
  const Row row = GetData(map, level);
  return row ? (*row).*member : otherwise;
}

int RemodelConfigTable::GetGemReward(MapName map, int level) const {
  return Get(map, level, &RemodelData::gem_reward, 0);
}
int RemodelConfigTable::GetCashReward(MapName map, int level) const {
  return Get(map, level, &RemodelData::cash_reward, 0);
}
int RemodelConfigTable::GetBaseIncome(MapName map, int level) const {
  return Get(map, level, &RemodelData::base_income, 0);
}
int RemodelConfigTable::GetMaxIncome(MapName map, int level) const {
  return Get(map, level, &RemodelData::max_income, StoreConfigTable::Instance().GetStoreMaxIncome(map));
}
float RemodelConfigTable::GetNodeCostMultiplier(MapName map, int level) const {
  return Get(map, level, &RemodelData::node_cost_multiplier, 1.0f);
}
float RemodelConfigTable::GetBuildTimer(MapName map, int level) const {
  return Get(map, level, &RemodelData::build_timer, 0.0f);
}
float RemodelConfigTable::GetNodeCapacityMultiplier(MapName map, int level) const {
  return Get(map, level, &RemodelData::node_capacity, 1.0f);
}
int RemodelConfigTable::GetMaxCustomer(MapName map, int level) const {
  return Get(map, level, &RemodelData::max_customers, 8);
}
int RemodelConfigTable::GetBoothLimit(MapName map, int level) const {
  return Get(map, level, &RemodelData::booth_limit, GameConfigTable::MaxCustomerNumPerBooth());
}
float RemodelConfigTable::GetMinSpawnFrequency(MapName map, int level) const {
  return Get(map, level, &RemodelData::min_spawn_frequency,
             static_cast<float>(GameConfigTable::MinSpawnCustomerCoolDown()));
}
float RemodelConfigTable::GetMaxSpawnFrequency(MapName map, int level) const {
  return Get(map, level, &RemodelData::max_spawn_frequency,
             static_cast<float>(GameConfigTable::MaxSpawnCustomerCoolDown()));
}
int RemodelConfigTable::GetMaxItemCount(MapName map, int level) const {
  return Get(map, level, &RemodelData::item_count_limit_max, GameConfigTable::CustomerItemCountLimit());
}
int RemodelConfigTable::GetMinItemCount(MapName map, int level) const {
  return Get(map, level, &RemodelData::item_count_limit_min, 1);
}

}  // namespace game
