/*
 * Declares the saved yes-or-no values of the rankings; the quoted texts are their keys, so
 * changing one loses what was saved.
 */
#pragma once

#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsLeaderboardUnlocked{"IsLeaderboardUnlocked"};
inline const SavedValue<bool> IsFirstTimeShowLeaderboard{"IsFirstTimeShowLeaderboard", true};
inline const SavedValue<bool> IsFirstTimeChangeName{"IsFirstTimeChangeName", true};

}  // namespace game::PlayerPrefsProperties
