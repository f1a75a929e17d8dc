#pragma once

#include <string>

namespace game {

// What the analytics learn of the game.
class Localytics {
 public:
  static void InitCustomDimension() {}

  static void Log_InteractWithMenu(const std::string& /*state*/, const std::string& /*type*/,
                                   const std::string& /*playerChoice*/) {}
  // What the player carried when he came and when he left, and what he has earned since of each currency.
  static void Log_InteractWithObject(const std::string& /*type*/, int /*preItemNum*/, int /*postItemNum*/,
                                     int /*customerNum*/, const std::string& /*item*/, int /*gemFlow*/,
                                     int /*coinFlow*/, int /*rvTicketFlow*/) {}
  // Times in seconds: from the player's tap until it was shown, and while it was.
  static void Log_InteractWithPopUp(const std::string& /*state*/, const std::string& /*type*/,
                                    const std::string& /*playerChoice*/, const std::string& /*source*/,
                                    float /*loadingTime*/, float /*timeSec*/, const std::string& /*value*/) {}
};

}  // namespace game
