#pragma once

#include <string_view>

namespace game {

enum class InterstitialType { Unlock = 0, Normal = 1 };

// Counts down to an advertisement between two things that the player does.
class AdTimer {
 public:
  static void CheckIfResumeInterstitialCountDown() {}
  // Starts to count down to one, unless now is no time for it.
  static bool ShowInterstitialAdTimer(std::string_view /*source*/, InterstitialType /*type*/) {
    return false;
  }
};

}  // namespace game
