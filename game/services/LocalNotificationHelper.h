#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// What the device shows the player while he is away. Nothing does where he doesn't want it.
class LocalNotificationHelper : public framework::Singleton<LocalNotificationHelper> {
 public:
  bool IsNotificationPermissionAllowed() const;
  // Lets the device ask him, if it has to.
  void CheckForRegister() const;
  void RegisterChannels() const;

  // Counted from now. The tag comes back by NotificationApi when he taps it. One that comes once repeats
  // every -1 seconds.
  void Add(int seconds, const std::string& title, const std::string& message, const std::string& tag,
           int repeatSeconds) const;
  void CancelAllLocal() const;
  void AddBadge(int seconds, const std::string& title, int repeatSeconds) const;
  void CancelBadge() const;

  void OnApplicationPause(bool isPause) const;
};

}  // namespace game
