#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// How the player came into the game: by which notification, if any.
class NotificationApi : public framework::Singleton<NotificationApi> {
 public:
  // Whether push messages can reach this device.
  bool HasPushNotification() const { return false; }
  bool IsTapNotification() const { return false; }
  bool IsTapLocalNotification() const { return false; }
  void SetIsTapLocalNotification(bool /*isTapped*/) {}
  std::string TapNotificationTag() const { return {}; }
};

}  // namespace game
