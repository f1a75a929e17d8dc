#include "game/growth/PrestigeSystemConfigTable.h"

#include <algorithm>

namespace game {

ColumnList<StorePrestigeSystemData> StorePrestigeSystemData::Columns() {
  return {{"gem_reward", &StorePrestigeSystemData::GemReward, kPrices},
          {"cash_reward", &StorePrestigeSystemData::CashReward, kPrices},
          {"max_income", &StorePrestigeSystemData::MaxIncome, kPrices},
          {"plot_price_multiplier", &StorePrestigeSystemData::PlotPriceMultiplier, kCounts},
          {"income_per_unlock", &StorePrestigeSystemData::IncomePerUnlock, {""}, kPrices}};
}

template <class T>
T PrestigeSystemConfigTable::Get(MapName map, int level, std::vector<T> StorePrestigeSystemData::*list,
                                 T otherwise) const {
  const Row row = Find(map);
  if (!row || ((*row).*list).empty()) return otherwise;
  const auto& entries = (*row).*list;
  return entries[std::clamp(level, 1, static_cast<int>(entries.size())) - 1];
}

int PrestigeSystemConfigTable::GetMaxStoreLevel(MapName map) const {
  const Row row = Find(map);
  return row ? static_cast<int>(row->MaxIncome.size()) : 1;
}
int PrestigeSystemConfigTable::GetGemReward(MapName map) const {
  return Get(map, 1, &StorePrestigeSystemData::GemReward, 0);
}
int PrestigeSystemConfigTable::GetCashReward(MapName map) const {
  return Get(map, 1, &StorePrestigeSystemData::CashReward, 0);
}
int PrestigeSystemConfigTable::GetMaxIncome(MapName map, int level) const {
  return Get(map, level, &StorePrestigeSystemData::MaxIncome, 0);
}
float PrestigeSystemConfigTable::GetPlotPriceMultiplier(MapName map) const {
  return Get(map, 1, &StorePrestigeSystemData::PlotPriceMultiplier, 1.0f);
}
float PrestigeSystemConfigTable::GetIncomePerUnlcok(MapName map, int level) const {
  return Get(map, level, &StorePrestigeSystemData::IncomePerUnlock, 0.0f);
}

}  // namespace game
