#include "game/services/Reminder.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/net/Reachability.h"
#include "framework/ServerTimeHelper.h"
#include "game/services/LocalNotificationHelper.h"
#include "game/services/NotificationApi.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using engine::TimeSpan;

constexpr int kDaysAhead = 7;

// On some evenings people have time.
double HourOn(int dayOfWeek) {
  const bool isEvening = dayOfWeek == kMonday || dayOfWeek == kThursday || dayOfWeek == kSaturday;
  return isEvening ? 19 : 15;
}

engine::DateTime Now() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  return clock.IsServerTimeSynced() ? clock.LocalDateTime() : engine::Clock::LocalNow();
}

void Schedule(const ReminderSetup& reminder, TimeSpan delay) {
  const std::string key = reminder.text;
  LocalNotificationHelper::Instance().Add(static_cast<int>(delay.TotalSeconds()),
                                          LocalizationHelperBase::GetText(key + "_Title"),
                                          LocalizationHelperBase::GetText(key + "_Text"), reminder.tag, -1);
}

}  // namespace

std::vector<ReminderSetup>& Reminder::All() {
  static std::vector<ReminderSetup> reminders;
  return reminders;
}

void Reminders::ScheduleWeek() {
  const bool isOnline = engine::IsOnline();
  if (!EnableFeatureTable::EnableAllPushNotification() ||
      (!isOnline && !EnableFeatureTable::EnablePushNotificationWithoutInternet())) {
    return;
  }
  const engine::DateTime now = Now();
  for (int i = 0; i < kDaysAhead; ++i) {
    const engine::DateTime day = now.Date() + TimeSpan::FromDays(i);
    const engine::DateTime time = day + TimeSpan::FromHours(HourOn(day.DayOfWeek()));
    if (time < now) continue;
    for (const ReminderSetup& reminder : Reminder::All()) {
      const bool isItsDay = std::ranges::find(reminder.days, day.DayOfWeek()) != reminder.days.end();
      if (isItsDay && reminder.isDue(time)) Schedule(reminder, time - now);
    }
  }
}

void Reminders::Cancel() {
  LocalNotificationHelper::Instance().CancelAllLocal();
}

void Reminders::FollowTap(bool hasReturned) {
  const NotificationApi& device = NotificationApi::Instance();
  const std::string tag = device.TapNotificationTag();
  if (!device.IsTapLocalNotification() || tag.empty()) return;
  device.SetIsTapLocalNotification(false);
  for (const ReminderSetup& reminder : Reminder::All()) {
    if (reminder.tag == tag) reminder.follow(hasReturned);
  }
}

}  // namespace game
