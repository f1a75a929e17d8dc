/*
 * What the save keeps about the boxes, each value under its own key and some with a default for a
 * player who has nothing saved yet.
 */
#pragma once

#include "engine/base/DateTime.h"
#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsFirstGacha{"IsFirstGacha", true};
inline const SavedValue<bool> WereBoxesSeen{"WereBoxesSeen"};
inline const SavedValue<int> OutfitBoxNum{"OutfitBoxNum"};
inline const SavedValue<int> PetBoxNum{"PetBoxNum"};
// The key differs from the name here; with another key the saved count would no longer be found.
inline const SavedValue<int> TodayVideoBoxRvSkipCount{"VideoBoxSkipCount"};
// The latest date there is stands for a timer that was never set.
inline const SavedValue<engine::DateTime> NextVideoBoxUnlockTimer{"NextVideoBoxUnlockTimer",
                                                                  engine::DateTime::Max()};

}  // namespace game::PlayerPrefsProperties
