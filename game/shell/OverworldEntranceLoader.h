#pragma once

#include "game/shell/MonoInstance.h"

namespace game {

// The way out of a store: the player's car, once it is parked there.
class OverworldEntranceLoader : public MonoInstance<OverworldEntranceLoader> {
 public:
  static engine::FieldList<OverworldEntranceLoader> Fields() { return {}; }

  void LoadCarObject() {}
  // Shows the player where it stands. CheckIfShowUnlockPopupEvent follows.
  void PlayCameraEvent();
};

}  // namespace game
