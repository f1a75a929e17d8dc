#pragma once

namespace game {

// Interrupts by progress instead of time: after so many steps, and then it counts from 0 again.
// Nothing in the game uses it yet.
class InterstitialShowHelper {
 public:
  static void IncrementIntervalProgress();
  // A yes begins the count anew with the next CheckIfResetProgress.
  static bool CanShowInterstitial();
  static void CheckIfResetProgress();
};

}  // namespace game
