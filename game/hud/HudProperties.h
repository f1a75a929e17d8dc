#pragma once

#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsPrestigeUpdateIntroShown{"IsPrestigeUpdateIntroShown"};

}  // namespace game::PlayerPrefsProperties
