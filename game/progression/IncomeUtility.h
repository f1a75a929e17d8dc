#pragma once

#include "game/terms/MapName.h"

namespace game {

// What stores earn while the player is elsewhere.
class IncomeUtility {
 public:
  static int GetCurrIncome(MapName /*map*/) { return 0; }
  static bool HaveIncomeToClaim() { return false; }
};

}  // namespace game
