#pragma once

#include <optional>
#include <string>

#include "game/terms/UpgradeCategory.h"

namespace game {

// What the upgrade panel of the current store sells that the player has the money for.
class AffordableUpgrades {
 public:
  static int Count();
  // Of one page of the panel; the player's own stand among the workers'.
  static int Count(UpgradeCategory page);
  // Nobody has been hired here yet, and now somebody can be.
  static bool IsFirstHire();
  // Whom he can hire next, if there is somebody.
  static std::optional<std::string> NextHire();
};

}  // namespace game
