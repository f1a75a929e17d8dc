#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "framework/SerializableContainers.h"
#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"
#include "game/terms/BattlePassRewardType.h"
#include "game/terms/MapName.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<framework::SerializableDictionary<MapName, int>> StoreLevel{"StoreLevel",
                                                                                    SavedIn::OwnFile};
// Written for older versions of the game that may get this save: rewards go by the store itself, see
// CashReward.
inline const SavedValue<int> SingleMartExpansionUnlockNum{"SingleMartExpansionUnlockNum"};
inline const SavedValue<int> TwoMartExpansionUnlockNum{"TwoMartExpnasionUnlockNum"};

// ---- nodes, by their keys
inline const SavedValue<framework::SerializableDictionary<std::string, int>> UnlockNodeLevel{
    "UnlockNodeLevel"};
inline const SavedValue<framework::SerializableDictionary<std::string, int64_t>> ConstructingNodeEndTime{
    "ContructionNodeEndTime"};
inline const SavedValue<engine::OrderedMap<std::string, int>> RemodelStackLevel{"RemodelStackLevel",
                                                                                SavedIn::OwnFile};
inline const SavedValue<engine::OrderedMap<std::string, int>> RemodelSpeedLevel{"RemodelSpeedLevel",
                                                                                SavedIn::OwnFile};

// ---- what the player can do
inline const LevelValue PlayerStackUpgradeLevel{"PlayerStackUppgradeLevel"};
inline const LevelValue PlayerSpeedUpgradeLevel{"PlayerSpeedUppgradeLevel"};
inline const LevelValue PlayerUpgradeInHandCapacity{"PlayerUpgradeInHandCapacity", 3};

// ---- what he has of the battle pass
inline const SavedValue<framework::SerializableDictionary<BattlePassRewardType, float>>
    BattlePassSeasonalBuffs{"BattlePassSeasonalBuff"};
inline const SavedValue<std::vector<int>> BattlePassPurchasedTracks{"BattlePassPurchasedTracks"};
inline const SavedValue<bool> HasBattlePassPremium{"HasBattlePassPremium"};
// Bought or paid before the backend's clock could tell which season it is. If the last one is over by then,
// the premium pass is for the new one.
inline const SavedValue<bool> IsBattlePassPremiumUndated{"IsBattlePassPremiumUndated"};
inline const SavedValue<engine::DateTime> BattlePassNextResetDate{"BattlePassNextResetDate",
                                                                  engine::DateTime::Max()};

}  // namespace game::PlayerPrefsProperties
