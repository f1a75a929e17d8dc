/*
 * Saved values that the popup's offer and the debug commands share.
 */
#pragma once

#include "engine/base/DateTime.h"
#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const LevelValue CurrentLoginDay{"CurrentLoginDay"};
// Written when the offer opens the popup, not upon taking.
inline const SavedValue<engine::DateTime> LastReceiveComebackRewardDate{"LastReceiveComebackRewardDate"};
inline const SavedValue<bool> ReceivedComebackReward{"ReceivedComebackReward"};

}  // namespace game::PlayerPrefsProperties
