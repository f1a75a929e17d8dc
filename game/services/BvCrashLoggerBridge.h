#pragma once

#include <string>

namespace game {

// Sends what Android has kept of crashes: it hands over one text after the other, each once the last has
// arrived.
class BvCrashLoggerBridge {
 public:
  static void Init();
  // For those who want to see it work.
  static void AddTestLog(const std::string& description);

 private:
  static void OnStart();
  static void OnLogFinished(bool isSuccess, const std::string& result, const std::string& errorCode);
};

}  // namespace game
