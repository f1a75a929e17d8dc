#pragma once

#include <string>

#include "game/terms/MapName.h"

namespace game {

// Which nodes of a store's graph the player has, and which come next.
class UnlockManager {
 public:
  static bool IsNodeUnlocked(const std::string& key);
  // The next store that can be opened; `None` when there is none.
  static MapName GetUnlockableMap();
};

}  // namespace game
