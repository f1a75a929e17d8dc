#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// Whether the player came by a notification, and by which one. That stands until it is taken back.
class NotificationApi : public framework::Singleton<NotificationApi> {
 public:
  // Whether any could come from outside.
  bool HasPushNotification() const;

  bool IsTapLocalNotification() const;
  void SetIsTapLocalNotification(bool isTapped) const;
  bool IsTapPushNotification() const;
  void SetIsTapPushNotification(bool isTapped) const;
  bool IsTapNotification() const { return IsTapLocalNotification() || IsTapPushNotification(); }

  std::string TapNotificationTag() const;
  void SetTapNotificationTag(const std::string& tag) const;
};

}  // namespace game
