#pragma once

#include <string>

#include "game/terms/MapName.h"

namespace game {

// What stores earn while the player is elsewhere.
class IncomeUtility {
 public:
  static int GetLimitIncome(MapName /*map*/) { return 0; }
  static int GetCurrIncome(MapName /*map*/) { return 0; }
  static int GetIncomePerMinute(MapName /*map*/) { return 0; }
  static float GetRechargeProgress(MapName /*map*/) { return 0; }
  static bool HaveIncomeToClaim() { return false; }
  static void ClaimIdleIncome(MapName /*map*/, const std::string& /*type*/, const std::string& /*source*/,
                              bool /*isDouble*/) {}
};

}  // namespace game
