/*
 * Passes questions about the tapped notification on to a Java class and keeps no copy here, which
 * is why even the setters are const. Every getter asks anew, so a value set through one call is
 * read back from the Android side. Whether push messages can arrive is judged by the Firebase
 * token instead.
 */
#include "game/services/NotificationApi.h"

#include "framework/AndroidPlugin.h"
#include "game/services/FirebaseHelper.h"

namespace game {
namespace {

constexpr framework::AndroidPlugin kNotificationPlugin("com.brimvel.corvex.notification.NotificationUtils");

}  // namespace

// False until Firebase has given a token, so an early call can differ from a later one.
bool NotificationApi::HasPushNotification() const {
  return !FirebaseHelper::Instance().FirebaseToken().empty();
}

// The fallback is false, so a failed question looks the same as no tap.
bool NotificationApi::IsTapLocalNotification() const {
  return kNotificationPlugin.Ask("isTapLocalNotification", false,
                                 "CorvexApi: Can not get the IsTapLocalNotification property!");
}

void NotificationApi::SetIsTapLocalNotification(bool isTapped) const {
  kNotificationPlugin.Tell("setIsTapLocalNotification",
                           "CorvexApi: Can not change the IsTapLocalNotification property value!", isTapped);
}

bool NotificationApi::IsTapPushNotification() const {
  return kNotificationPlugin.Ask("isTapPushNotification", false,
                                 "CorvexApi: Can not get the IsTapPushNotification property!");
}

void NotificationApi::SetIsTapPushNotification(bool isTapped) const {
  kNotificationPlugin.Tell("setIsTapPushNotification",
                           "CorvexApi: Can not change the IsTapPushNotification property value!", isTapped);
}

// The fallback is an empty text, which callers can't tell from an empty tag.
std::string NotificationApi::TapNotificationTag() const {
  return kNotificationPlugin.Ask("getTapNotificationTag", std::string(),
                                 "CorvexApi: Can not get the TapNotificationTag property!");
}

void NotificationApi::SetTapNotificationTag(const std::string& tag) const {
  kNotificationPlugin.Tell("setTapNotificationTag",
                           "CorvexApi: Can not change the TapNotificationTag property value!", tag);
}

}  // namespace game
