#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// Notifications that the device shows by itself while the game is away.
class LocalNotificationHelper : public framework::Singleton<LocalNotificationHelper> {
 public:
  // Asks the player whether he wants any.
  void CheckForRegister() {}
  bool IsNotificationPermissionAllowed() const { return true; }
  void Add(int /*seconds*/, const std::string& /*title*/, const std::string& /*message*/,
           const std::string& /*tag*/, int /*repeatSeconds*/) {}
  void CancelAllLocal() {}
  void OnApplicationPause(bool /*isPause*/) {}
};

}  // namespace game
