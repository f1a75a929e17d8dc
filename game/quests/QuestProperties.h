/*
 * Keeps the state of the daily quests in the save, so that a day's set and its progress last
 * across restarts. The strings are the keys in the save: changing one loses what players have
 * stored under it.
 */
#pragma once

#include <vector>

#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"
#include "game/terms/DailyQuestType.h"
#include "game/terms/Difficulty.h"
#include "game/terms/MapName.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsFirstDailyQuests{"IsFirstDailyQuests", true};
// True from the start, so the menu has news until the popup is opened for the first time.
inline const SavedValue<bool> IsNewDailyQuestAvailable{"IsNewDailyQuestAvailable", true};
inline const SavedValue<bool> IsDailyQuestPopupOpenedToday{"IsDailyQuestPopupOpenedToday"};

// ---- today's
inline const SavedValue<std::vector<DailyQuestType>> TodayQuestTypes{"TodayQuestTypes"};
inline const SavedValue<std::vector<Difficulty>> TodayQuestDifficulties{"TodayQuestDifficulties"};
inline const SavedValue<std::vector<bool>> IsTodayRewardClaimed{"IsTodayRewardClaimed"};
// The key differs from the name of the value. It has to stay as it is.
inline const SavedValue<std::vector<int>> TodayQuestProgress{"TodayQuestRequireProgress"};
inline const SavedValue<MapName> TodayQuestStore{"TodayQuestStore", MapName::Map1_FarmersMarket};
inline const LevelValue TodayQuestCompleteNum{"TodayQuestCompleteNum"};
// -1 stands for no item, as in DailyQuestManager::TargetItem.
inline const SavedValue<int> TodayPurchaseFieldTypeId{"TodayPurchaseFieldTypeId", -1};
inline const SavedValue<int> TodayPurchaseStandTypeId{"TodayPurchaseStandTypeId", -1};
inline const SavedValue<int> TodayPurchaseMachineTypeId{"TodayPurchaseMachineTypeId", -1};
inline const SavedValue<bool> IsTodayQuestCompleteRewardClaimed{"IsTodayQuestCompleteRewardClaimed"};

}  // namespace game::PlayerPrefsProperties
