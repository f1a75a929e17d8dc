/*
 * Keeps the game's local notifications in memory and shows them when they are due. The plugin's
 * add and addBadge put entries on the scheduled list, and ShowDue passes the due ones to the
 * presenter or, without one, to the Diary. A choice by the player sets a flag and a tag, which the
 * game reads and resets through NotificationUtils. No timer runs here, so an entry waits until
 * somebody calls ShowDue, however late that is.
 */
#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "platform/AndroidBridge.h"
#include "platform/AndroidNotifications.h"
#include "platform/Diary.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

using engine::TimeSpan;

struct State {
  AndroidNotifications::Presenter presenter;
  std::vector<AndroidNotification> scheduled;
  // Grows with each showing, so a repeating notification can leave its tag here several times. Tap
  // needs just one of them, and cancelAll empties the list.
  std::vector<std::string> shownTags;
  // What the player chose to open the game, until the game has taken notice.
  bool isLocalTapped = false;
  // Only the game's own setter changes this one; Choose raises the local flag.
  bool isPushTapped = false;
  std::string tappedTag;
};
engine::PerRun<State> state;

void Schedule(AndroidNotification notification, int seconds) {
  notification.due = engine::Clock::UtcNow() + TimeSpan::FromSeconds(seconds);
  state->scheduled.push_back(std::move(notification));
}

void Cancel(bool isBadge) {
  std::erase_if(state->scheduled, [=](const auto& notification) { return notification.isBadge == isBadge; });
}

void Choose(const std::string& tag) {
  state->isLocalTapped = true;
  state->tappedTag = tag;
}

void Show(const AndroidNotification& notification) {
  state->shownTags.push_back(notification.tag);
  if (state->presenter) {
    // The callback takes a copy of the tag, because the notification belongs to the loop in
    // ShowDue and is gone when the player answers later.
    return state->presenter(notification, [tag = notification.tag] { Choose(tag); });
  }
  Diary::Write("reminder", {{"title", notification.title},
                            {"message", notification.message},
                            {"tag", notification.tag},
                            {"due", notification.due.Format("yyyy-MM-dd HH:mm")}});
}

}  // namespace

void AndroidNotifications::SetPresenter(Presenter shows) {
  state->presenter = std::move(shows);
}

// One that repeats comes only once for all the times that nobody has looked.
void AndroidNotifications::ShowDue() {
  const engine::DateTime now = engine::Clock::UtcNow();
  // The list is emptied before the walk, so a presenter that schedules something meanwhile adds to
  // the new list and doesn't disturb the one being walked.
  for (AndroidNotification& notification : std::exchange(state->scheduled, {})) {
    const bool isDue = notification.due <= now;
    if (isDue) Show(notification);
    // Skips the missed times. An entry due at second 100 that repeats every 60 and is looked at in
    // second 250 is shown once and moves through 160 and 220 to 280. One that doesn't repeat stays
    // in the past and so drops off the list below.
    while (notification.repeatSeconds > 0 && notification.due <= now) {
      notification.due += TimeSpan::FromSeconds(notification.repeatSeconds);
    }
    if (notification.due > now) state->scheduled.push_back(notification);
  }
}

bool AndroidNotifications::Tap(std::string_view tag) {
  const bool isShown = std::ranges::find(state->shownTags, tag) != state->shownTags.end();
  if (isShown) Choose(std::string(tag));
  return isShown;
}

void AddNotifications() {
  AndroidBridge::Define("com.brimvel.corvex.localnotificationplugin.LocalNotificationPlugin")
      .On("registerChannels", [] {})
      .On("add",
          [](int seconds, const std::string& title, const std::string& message, const std::string& tag,
             int repeatSeconds) {
            Schedule({.title = title, .message = message, .tag = tag, .repeatSeconds = repeatSeconds},
                     seconds);
          })
      .On("cancelAll",
          [] {
            // Badges stay scheduled; they go only with cancelBadge.
            Cancel(false);
            state->shownTags.clear();
          })
      .On("addBadge",
          [](int seconds, const std::string& title, int repeatSeconds) {
            Schedule({.title = title, .repeatSeconds = repeatSeconds, .isBadge = true}, seconds);
          })
      .On("cancelBadge", [] { Cancel(true); });
  AndroidBridge::Define("com.brimvel.corvex.notification.NotificationUtils")
      .On("isTapLocalNotification", [] { return state->isLocalTapped; })
      .On("setIsTapLocalNotification", [](bool isTapped) { state->isLocalTapped = isTapped; })
      .On("isTapPushNotification", [] { return state->isPushTapped; })
      .On("setIsTapPushNotification", [](bool isTapped) { state->isPushTapped = isTapped; })
      .On("getTapNotificationTag", [] { return state->tappedTag; })
      .On("setTapNotificationTag", [](const std::string& tag) { state->tappedTag = tag; });
}

}  // namespace platform
