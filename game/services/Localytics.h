#pragma once

#include <string>

namespace game {

// What the analytics learn of the game.
class Localytics {
 public:
  static void InitCustomDimension() {}

  static void Log_InteractWithMenu(const std::string& /*state*/, const std::string& /*type*/,
                                   const std::string& /*playerChoice*/) {}
  // Times in seconds: from the player's tap until it was shown, and while it was.
  static void Log_InteractWithPopUp(const std::string& /*state*/, const std::string& /*type*/,
                                    const std::string& /*playerChoice*/, const std::string& /*source*/,
                                    float /*loadingTime*/, float /*timeSec*/, const std::string& /*value*/) {}
};

}  // namespace game
