#pragma once

namespace game {

// What the upgrade panel of the current store sells that the player has the money for.
class AffordableUpgrades {
 public:
  static int Count();
  // Nobody has been hired here yet, and now somebody can be.
  static bool IsFirstHire();
};

}  // namespace game
