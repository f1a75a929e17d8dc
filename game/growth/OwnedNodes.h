#pragma once

#include <string>

namespace game {

enum class MapName : int;

// What the player owns of the stores' graphs, as the save has it.
class OwnedNodes {
 public:
  // Where a store is built anew, nodes count only once they have been bought again.
  static bool IsNodeUnlocked(const std::string& key);
  // The store that he could open now; None while there is none.
  static MapName GetUnlockableMap();
};

}  // namespace game
