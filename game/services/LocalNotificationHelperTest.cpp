/*
 * Checks when the badge is due, that a missing permission keeps calls from the notification
 * plugin, and that a notification must be shown before it can be tapped. Fake clocks and a record
 * of plugin calls stand in for the device.
 */
#include "engine/base/Clock.h"
#include "framework/FrameworkTest.h"
#include "game/services/AndroidNotificationBadge.h"
#include "game/services/LocalNotificationHelper.h"
#include "game/services/NotificationApi.h"
#include "platform/AndroidBridge.h"
#include "platform/AndroidNotifications.h"

namespace game {
namespace {

using LocalNotificationHelperTest = framework::FrameworkTest;

TEST_F(LocalNotificationHelperTest, TheBadgeComesAtTheNextNineOClock) {
  // Each time gets its own clock and its own run, so nothing carries over from one case to the
  // next.
  const auto secondsAt = [&](const char* time) {
    engine::FakeClock clock(*engine::DateTime::Parse(time));
    Start();
    const auto seconds = AndroidNotificationBadge::Instance().GetTriggerTimeInterval().TotalSeconds();
    End();
    return seconds;
  };
  EXPECT_EQ(secondsAt("2024-05-01T08:30:00"), 1800);
  EXPECT_EQ(secondsAt("2024-05-01T09:00:00"), 0);
  // One second past nine is too late for today: 86400 - 1 = 86399 seconds remain.
  EXPECT_EQ(secondsAt("2024-05-01T09:00:01"), 86399);
}

TEST_F(LocalNotificationHelperTest, WhoeverWantsNoneGetsNone) {
  Start();
  const auto& helper = LocalNotificationHelper::Instance();
  platform::AndroidRecord calls;
  helper.Add(60, "Title", "", "tag", -1);
  // Not even the permission was asked, because the empty text is refused first.
  EXPECT_EQ(calls.Take(), "");
  helper.Add(60, "Title", "Text", "tag", -1);
  EXPECT_NE(calls.Take().find("LocalNotificationPlugin.add(60, Title, Text, tag, -1)"), std::string::npos);
  platform::AndroidBridge::Define("com.brimvel.corvex.utils.PermissionHelper")
      .On("isNotificationPermissionAllowed", [] { return false; });
  helper.Add(60, "Title", "Text", "tag", -1);
  helper.AddBadge(60, "Title", 86400);
  helper.CancelAllLocal();
  helper.CancelBadge();
  // Looks for the notification plugin alone, since the permission questions are recorded too.
  EXPECT_EQ(calls.Take().find("LocalNotificationPlugin"), std::string::npos);
}

TEST_F(LocalNotificationHelperTest, OnlyWhatWasShownCanBeTapped) {
  using platform::AndroidNotifications;
  engine::FakeClock clock;
  Start();
  LocalNotificationHelper::Instance().Add(60, "Title", "Text", "tag", -1);
  AndroidNotifications::ShowDue();
  // After 0 of 60 seconds nothing is due, so there is nothing to tap.
  EXPECT_FALSE(AndroidNotifications::Tap("tag"));
  clock.Advance(60);
  AndroidNotifications::ShowDue();
  EXPECT_FALSE(NotificationApi::Instance().IsTapNotification());
  EXPECT_TRUE(AndroidNotifications::Tap("tag"));
  EXPECT_TRUE(NotificationApi::Instance().IsTapNotification());
  EXPECT_EQ(NotificationApi::Instance().TapNotificationTag(), "tag");
}

}  // namespace
}  // namespace game
