#pragma once

#include <string>

namespace game {

// The outside service that finds out where players come from.
class TenjinHelper {
 public:
  static void LogEvent(const std::string& /*eventName*/) {}
  static void SubscribeImpressions() {}
  static void SendAdmobImpressionFromJson(const std::string& /*json*/) {}
};

}  // namespace game
