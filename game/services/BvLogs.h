#pragma once

#include <string>

#include "game/services/LoggedEvent.h"

namespace game {

// Signs of life for the older log of events.
class BvLogs {
 public:
  static void BvAppLaunchLog(const std::string& type);
  static void BvAppExitLog();
  static void Log(std::string_view eventName, std::string_view eventCategory, const EventTexts& parameters);
};

}  // namespace game
