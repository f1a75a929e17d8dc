/*
 * Declares the store's saved values, each under its own string key. Being inline, each is one
 * object shared by all files that include it. Hand capacity is given 3 and speed 1.
 */
#pragma once

#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsFirstMartExpansionUnlocked{"IsFirstMartExpansionUnlocked"};
inline const SavedValue<int> ExpansionSugarBoothCash{"ExpansionSugarBoothCash"};
inline const SavedValue<bool> IsTakenMoneyFromCashRegister{"IsTakenMoneyFromCashRegister"};
inline const LevelValue PlayerIapExtraInHandCapacity{"PlayerIapExtraInHandCapacity"};
inline const LevelValue PlayerTotalInHandCapacity{"PlayerTotalInHandCapacity", 3};
inline const SavedValue<float> PlayerSpeed{"PlayerSpeed", 1};

}  // namespace game::PlayerPrefsProperties
