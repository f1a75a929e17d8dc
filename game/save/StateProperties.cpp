/*
 * Reads and sets the levels of single nodes inside their saved maps, and the income of a store
 * under a key of its own.
 */
#include "game/save/StateProperties.h"

#include "framework/SaveDataHelper.h"
#include "game/save/Collections.h"
#include "game/save/LevelValue.h"

namespace game {

using framework::SaveDataHelper;

int PlayerPrefsProperties::GetStackLevel(const std::string& nodeKey) {
  // The limit is applied at reading only: SetStackLevel stores what it is given, so the map may
  // hold more than kMost.
  return std::min(ValueOf(StackLevel(), nodeKey), LevelValue::kMost);
}
void PlayerPrefsProperties::SetStackLevel(const std::string& nodeKey, int level) {
  // Change compares the map before and after, so setting the level that is already there writes
  // nothing.
  StackLevel.Change([&](auto& levels) { levels[nodeKey] = level; });
}
int PlayerPrefsProperties::GetSpeedLevel(const std::string& nodeKey) {
  return std::min(ValueOf(SpeedLevel(), nodeKey), LevelValue::kMost);
}
void PlayerPrefsProperties::SetSpeedLevel(const std::string& nodeKey, int level) {
  SpeedLevel.Change([&](auto& levels) { levels[nodeKey] = level; });
}

// The text of the map is part of the saved key; if it changes, the income saved under the old one
// is no longer found.
std::string PlayerPrefsProperties::GetStoreIncomeKey(MapName map) {
  return "StoreIncome" + engine::EnumText(map);
}
float PlayerPrefsProperties::GetStoreIncome(MapName map) {
  return SaveDataHelper::Instance().GetFloat(GetStoreIncomeKey(map), 0);
}
void PlayerPrefsProperties::SetStoreIncome(MapName map, float income) {
  SaveDataHelper::Instance().SetFloat(GetStoreIncomeKey(map), income);
}

bool PlayerPrefsProperties::HasStartMoney() {
  // Counts entries, not different ones: 14 are too few, 15 are enough.
  return static_cast<int>(StartMoneyPackPickedList().size()) >= kStartMoneyBills;
}

}  // namespace game
