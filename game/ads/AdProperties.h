/*
 * Holds two saved values; rewarded videos count as enabled until something else is saved.
 */
#pragma once

#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> EnableRvAd{"EnableRvAd", true};
inline const LevelValue IntervalProgress{"IntervalProgress"};

}  // namespace game::PlayerPrefsProperties
