#pragma once

#include <string>

namespace game {

enum class MapName : int;

// What the player owns of the stores' graphs, as the save has it.
class OwnedNodes {
 public:
  // Where a store is built anew, nodes count only once they have been bought again, but for the next store,
  // which nobody buys twice: it counts with what it requires.
  static bool IsNodeUnlocked(const std::string& key);
  // Gives whoever bought the store by an older plan what belongs to that by today's: the rooms in which his
  // things stand, and the pad of the next store when that is open.
  static void FollowPlan();
  // The store that he could open now; None while there is none.
  static MapName GetUnlockableMap();
};

}  // namespace game
