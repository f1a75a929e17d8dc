#pragma once

#include "game/save/SavedValue.h"
#include "game/terms/MapName.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<MapName> UnlockingStore{"UnlockingStore", MapName::None};

}  // namespace game::PlayerPrefsProperties
