/*
 * Picks the row for the current store's expansions and draws a random sum from it, which
 * CashReward then converts.
 */
#include "game/boosts/CommercialBreakRewardConfigTable.h"

#include <algorithm>
#include <climits>

#include "engine/base/Random.h"
#include "game/growth/CashReward.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {

int RandomRewardMoney::GetValue() const {
  // The upper end of Range is excluded, hence the + 1: 25 to 50 becomes Range(25, 51). Capping at
  // INT_MAX - 1 keeps that addition from overflowing.
  return engine::Random::Shared().Range(minValue, std::min(maxValue, INT_MAX - 1) + 1);
}

CommercialBreakRewardConfigTable::Row CommercialBreakRewardConfigTable::CurrentRow() const {
  if (DataList().empty()) return nullptr;
  const int expansions =
      StoreProgressManager::Instance().GetStoreTotalUnlockedExpansionNum(PlayerPrefsProperties::CurrentMap());
  // With three rows, 0 expansions take row 0 and 5 take row 2. An empty table must be ruled out
  // before, as size() - 1 would wrap around.
  return DataList()[std::min<size_t>(expansions, DataList().size() - 1)];
}

int CommercialBreakRewardConfigTable::GetRandomRewardMoney() const {
  const Row row = CurrentRow();
  return row ? CashReward::Worth(row->GetValue()) : 0;
}

}  // namespace game
