#pragma once

namespace game {

// Counts down to an advertisement between two things that the player does.
class AdTimer {
 public:
  static void CheckIfResumeInterstitialCountDown() {}
};

}  // namespace game
