/*
 * Keeps the player's progress in the pass under keys of the save.
 */
#pragma once

#include <vector>

#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<int> BattlePassTrackMedals{"BattlePassTrackMedals"};
// The key is spelled differently from the variable; changing it would lose the rewards already
// saved under it.
inline const SavedValue<std::vector<int>> BattlePassF2PReceivedRewards{"BattlePassF2PRecievedRewards"};
inline const SavedValue<std::vector<int>> BattlePassPremiumReceivedRewards{
    "BattlePassPremiumRecievedRewards"};
inline const SavedValue<bool> isFirstBattlepassSkip{"FirstBattlepassSkip", true};

}  // namespace game::PlayerPrefsProperties
