#pragma once

#include <string>

#include "game/growth/IncomeLimits.h"

namespace game {

// What stores earn while the player is elsewhere. Each charges from the moment when it was last emptied until
// it has what it can hold, which grows with what the player has bought there. Time is the backend's: without
// it nothing is earned, and nothing lost.
class IncomeUtility : public IncomeLimits {
 public:
  static int GetIncomePerMinute(MapName map);

  static int GetPassedMinutes(MapName map);  // no more than it takes to be full
  static float GetRechargeProgress(MapName map);
  static bool isIncomeReady(MapName map) { return GetRechargeProgress(map) == 1; }
  static int GetRemainMinuteToClaim(MapName map);
  static int GetCurrIncome(MapName map);

  // What is worth a visit: some store has earned for as long as somebody has to be away to be greeted with
  // it.
  static bool HaveIncomeToClaim();
  // The player was, before he started the game or came back to it.
  static bool WasAwayLongEnough();
  // Of all open stores, with what helps the player to more.
  static int GetClaimableIncome();
  // Some store has been full, which is worth a red dot.
  static bool IsAnyStoreFull();

  static void ClaimIdleIncome(MapName map, const std::string& type, const std::string& source, bool isDouble);
  // Gives the player that much for what the store holds, which then begins anew.
  static void Collect(MapName map, int amount);
  // Twice what a store holds, for a video.
  static int GetDoubleIncome(MapName map);
};

}  // namespace game
