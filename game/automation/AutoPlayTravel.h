#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

enum class MapName : int;

// When the bot leaves a store for another one, and how it gets there. AutoPlaySetting says what it is after.
class AutoPlayTravel {
 public:
  // None when it is to stay.
  static MapName GetMaptravelDestination();
  static bool CheckIsOverworldEntranceUnlocked();
  // Of all that the current store can become, in percent.
  static int CalculateCurrentMapProgress();

  // From the car's place in the town into that store; None is the one that it comes from.
  static engine::FrameTask DriveToStore(MapName destination);

 private:
  static bool CheckIfNewStoreUnlockable();
};

}  // namespace game
