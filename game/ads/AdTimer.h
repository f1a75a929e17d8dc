#pragma once

#include <string_view>

#include "game/terms/InterstitialType.h"

namespace game {

// Counts down to an advertisement between two things that the player does.
class AdTimer {
 public:
  // Starts to count down to one. False when now is no time for it.
  static bool ShowInterstitialAdTimer(std::string_view /*source*/, InterstitialType /*type*/) {
    return false;
  }
  static void CheckIfResumeInterstitialCountDown() {}
};

}  // namespace game
