/*
 * Schedules a daily notification when the game is paused and cancels it when the player returns.
 * The first one is due at the configured hour, which is looked up when first needed and then kept.
 */
#include "game/services/AndroidNotificationBadge.h"

#include "engine/base/Clock.h"
#include "framework/GlobalContext.h"
#include "game/services/LocalNotificationHelper.h"
#include "game/tables/ServiceSettings.h"

namespace game {
namespace {

using engine::TimeSpan;

constexpr const char* kTitle = "Come Play Game";

}  // namespace

void AndroidNotificationBadge::Init() const {
  LocalNotificationHelper::Instance().RegisterChannels();
}

int AndroidNotificationBadge::ScheduleHour() {
  if (!scheduleHour_) {
    const auto& environment = framework::GlobalContext::Environment();
    const ServiceSettings settings(environment.notificationFlightTable, environment.notificationFlightColumn);
    // The hour is 9 unless the settings name another, within 0 to 23.
    scheduleHour_ = settings.Get("DailyNotificationBadgeHour", 9, Between(0, 23));
  }
  return *scheduleHour_;
}

TimeSpan AndroidNotificationBadge::GetTriggerTimeInterval() {
  const engine::DateTime now = engine::Clock::LocalNow();
  // With the hour at 9, a pause at 7:00 gives 2 hours. At 20:30 today's 9:00 is past, so
  // tomorrow's counts and gives 12.5 hours. At 9:00 sharp the result is zero, not a day.
  const engine::DateTime target = now.Date() + TimeSpan::FromHours(ScheduleHour());
  return (now > target ? target + TimeSpan::FromDays(1) : target) - now;
}

void AndroidNotificationBadge::OnApplicationPause(bool isPause) {
  const LocalNotificationHelper& notifications = LocalNotificationHelper::Instance();
  if (!isPause) return notifications.CancelBadge();
  constexpr int kDay = 24 * 60 * 60;
  // The cast drops fractions of a second, so 45000.7 becomes 45000.
  notifications.AddBadge(static_cast<int>(GetTriggerTimeInterval().TotalSeconds()), kTitle, kDay);
}

}  // namespace game
