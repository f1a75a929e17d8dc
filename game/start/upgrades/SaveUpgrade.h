#pragma once

#include <span>

#include "game/save/SaveDataVersion.h"

namespace game {

// A step on the way from an old save to a new one. It works on the save alone, where split keys are ordinary
// ones meanwhile: the game's state is loaded once all steps are done.
struct SaveUpgrade {
  SaveDataVersion version;      // of the form that it leads to
  void (*upgrade)() = nullptr;  // none where nothing was to be changed
};

// Oldest first.
extern const std::span<const SaveUpgrade> kUpgradesTo1_0;
extern const std::span<const SaveUpgrade> kUpgradesTo1_2;
extern const std::span<const SaveUpgrade> kUpgradesTo1_4;

}  // namespace game
