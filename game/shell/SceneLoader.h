#pragma once

#include "framework/Singleton.h"

namespace game {

// Takes the game from one scene to the next.
class SceneLoader : public framework::Singleton<SceneLoader> {
 public:
  // The player is in the store of a live event.
  static bool IsLiveEventLevel() { return false; }
};

}  // namespace game
