#pragma once

#include <string>

#include "game/terms/InterstitialType.h"

namespace game {

// Counts down to an advertisement between two things that the player does.
class AdTimer {
 public:
  // False when none is due.
  static bool ShowInterstitialAdTimer(const std::string& /*source*/, InterstitialType /*type*/) {
    return false;
  }
  static void CheckIfResumeInterstitialCountDown() {}
};

}  // namespace game
