#pragma once

#include "engine/base/DateTime.h"
#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"
#include "game/save/ServerNow.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsDailySpinUnlocked{"IsDailySpinUnlocked"};
inline const SavedValue<bool> IsAllDailySpinTimeSpent{"IsAllDailySpinTimeSpent"};
inline const LevelValue DailySpinTime{"DailySpinTime"};
inline const SavedValue<engine::DateTime> DailySpinResetDate{"DailySpinResetDate",
                                                             [] { return ServerNow().Date(); }};
// The rolling offer has it under the same key: on a day on which one of them has opened by itself, the other
// doesn't.
inline const SavedValue<engine::DateTime> LastDailySpinShowingDate{"LastDailySpinShowingDate"};

}  // namespace game::PlayerPrefsProperties
