/*
 * Passes notification requests on to two Android plugins, one for permissions and one for the
 * notifications themselves. The permission is asked anew at each call that adds or cancels, so a
 * change made by the player counts at once. Pauses go to AndroidNotificationBadge without that
 * question.
 */
#include "game/services/LocalNotificationHelper.h"

#include "framework/AndroidPlugin.h"
#include "game/services/AndroidNotificationBadge.h"

namespace game {
namespace {

using framework::BvDebug;

constexpr framework::AndroidPlugin kLocalNotificationPlugin(
    "com.brimvel.corvex.localnotificationplugin.LocalNotificationPlugin");
constexpr framework::AndroidPlugin kPermissions("com.brimvel.corvex.utils.PermissionHelper");

}  // namespace

bool LocalNotificationHelper::IsNotificationPermissionAllowed() const {
  // The fallback is true: if the permission plugin gives no answer, notifications count as
  // allowed.
  return kPermissions.Ask("isNotificationPermissionAllowed", true,
                          "IsNotificationPermissionAllowed: PermissionPlugin=null");
}

void LocalNotificationHelper::CheckForRegister() const {
  kPermissions.Tell("checkNotificationPermission", "Check for register notification failed!");
}

void LocalNotificationHelper::RegisterChannels() const {
  kLocalNotificationPlugin.Tell("registerChannels", "Register channels failed!");
}

void LocalNotificationHelper::Add(int seconds, const std::string& title, const std::string& message,
                                  const std::string& tag, int repeatSeconds) const {
  // Checked before the permission, so an empty message is logged as an error even where
  // notifications are not wanted. A missing permission is only a warning.
  if (message.empty()) {
    return BvDebug::LogError("LocalNotificationHelper.Add: Error! The content can not be empty!");
  }
  if (!IsNotificationPermissionAllowed()) {
    return BvDebug::LogWarning("LocalNotificationHelper.Add: IsNotificationPermissionAllowed=false!");
  }
  kLocalNotificationPlugin.Tell("add", "Add local notification failed! message=" + message, seconds, title,
                                message, tag, repeatSeconds);
}

void LocalNotificationHelper::CancelAllLocal() const {
  // Without the permission nothing is cancelled and, unlike in Add, nothing is logged.
  if (IsNotificationPermissionAllowed())
    kLocalNotificationPlugin.Tell("cancelAll", "Cancel local notification failed!");
}

void LocalNotificationHelper::AddBadge(int seconds, const std::string& title, int repeatSeconds) const {
  if (!IsNotificationPermissionAllowed()) {
    return BvDebug::LogWarning("LocalNotificationHelper.Add: IsNotificationPermissionAllowed=false!");
  }
  // A badge has neither message nor tag, so there is no check for empty content here.
  kLocalNotificationPlugin.Tell("addBadge", "Add badge notification failed!", seconds, title, repeatSeconds);
}

void LocalNotificationHelper::CancelBadge() const {
  if (IsNotificationPermissionAllowed())
    kLocalNotificationPlugin.Tell("cancelBadge", "Cancel badge notification failed!");
}

void LocalNotificationHelper::OnApplicationPause(bool isPause) const {
  AndroidNotificationBadge::Instance().OnApplicationPause(isPause);
}

}  // namespace game
