#pragma once

#include "engine/base/DateTime.h"
#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsRated{"IsRated"};
inline const SavedValue<int> RateMeCounter{"RateMeCounter"};
inline const SavedValue<int> RateMeAttempt{"RateMeAttempt"};
inline const SavedValue<int> RateMeShownCount{"RateMeShownCount"};
inline const SavedValue<engine::DateTime> LastRateMeShowTime{"LastRateMeShowTime"};

}  // namespace game::PlayerPrefsProperties
