/*
 * Declares two saved flags of the tutorials, the first given true to start with.
 */
#pragma once

#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> IsFirstEnterStore2{"IsFirstEnterStore2", true};
inline const SavedValue<bool> IsTrashCanTutorialCompleted{"TrashCanTutorialCompleted"};

}  // namespace game::PlayerPrefsProperties
