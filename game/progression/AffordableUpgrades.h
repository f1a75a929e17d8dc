#pragma once

namespace game {

// What the upgrade panel of the current store sells that the player has the money for.
class AffordableUpgrades {
 public:
  static int Count();
};

}  // namespace game
