#include "game/services/ApplicationUserDetect.h"

#include "analytics/ApplicationEvents.h"
#include "engine/base/PerRun.h"
#include "framework/AppUpdateHelper.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/BvLogs.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/LocalNotificationHelper.h"
#include "game/services/Localytics.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/services/NotificationApi.h"
#include "game/services/Reminder.h"
#include "game/services/SessionEvents.h"
#include "game/services/SessionProperties.h"
#include "game/services/TenjinHelper.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/TenjinLogConfigTable.h"
#include "game/terms/AdOnScreen.h"

namespace game {
namespace {

using engine::Clock;
using framework::ServerTimeHelper;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<ApplicationUserDetect> registeredApplicationUserDetect;
engine::PerRun<engine::Ref<ApplicationUserDetect>> instance;

constexpr double kLaunchSeconds = 0.2;

// What a store earns meanwhile counts from here.
void RememberLeaving() {
  const auto& server = ServerTimeHelper::Instance();
  Saved::OfflineTimer.Set(server.IsServerTimeSynced() ? server.ServerDateTime() : Clock::UtcNow());
}

// He may change it in the device's settings whenever he is away.
void TellIfNotificationsAreAllowed() {
  using Style = analytics::PushDeliveryStyle;
  const bool isAllowed = LocalNotificationHelper::Instance().IsNotificationPermissionAllowed();
  analytics::ZephraCloud::NotifyPushPreference(isAllowed ? Style::Prominently : Style::Disabled);
}

// The player wants nothing to be left of him, not even that he has gone. Else he is in his first session at
// least.
bool IsSaveDeleted() {
  return Saved::SessionCount() == 0;
}

}  // namespace

ApplicationUserDetect* ApplicationUserDetect::Instance() {
  return instance->Get();
}

void ApplicationUserDetect::OnCreated() {
  *instance = this;
  framework::EventCenter::RegisterEvent<analytics::OnLastLogsEvent, &ApplicationUserDetect::LogExit>(this);
  const auto note = [](AppUpdateResultEnum result) {
    return [result] {
      if (Instance()) Instance()->appUpdateResult = result;
    };
  };
  framework::AppUpdateHelper::Instance().CheckUpdate(
      note(AppUpdateResultEnum::OptionalUpdate), note(AppUpdateResultEnum::ForceUpdate),
      note(AppUpdateResultEnum::Success), note(AppUpdateResultEnum::Fail), {});
}

void ApplicationUserDetect::OnStart() {
  sessionStartTime = Clock::RealSeconds();
  StartTask(WaitForLaunchEnd());
  TellIfNotificationsAreAllowed();
  if (Saved::AskNotificationPermission()) return;
  Saved::AskNotificationPermission.Set(true);
  LocalNotificationHelper::Instance().CheckForRegister();
}

engine::FrameTask ApplicationUserDetect::WaitForLaunchEnd() {
  const NotificationApi& notifications = NotificationApi::Instance();
  for (double passed = 0; passed < kLaunchSeconds; passed += engine::Time::Delta()) {
    if (notifications.HasPushNotification() || notifications.IsTapNotification()) break;
    co_await engine::NextFrame();
  }
  multiTaskState = true;
}

// ---- what is told every now and then

void ApplicationUserDetect::StartLogging() {
  StartTask(LogBatches());
  StartTask(LogPlayedMinutes());
}

engine::FrameTask ApplicationUserDetect::LogBatches() {
  while (true) {
    // Each batch takes up all that has changed since the last one.
    co_await engine::RealSeconds(std::max(1, GameConfigTable::BatchLogInterval()));
    Localytics::Log_BatchedData();
  }
}

engine::FrameTask ApplicationUserDetect::LogPlayedMinutes() {
  const auto goal = TenjinLogConfigTable::Instance().PlayedNMins;
  const float secondsLeft = goal ? static_cast<float>(goal->value) * 60 - Saved::TotalPlayTime() : 0;
  if (!goal || !goal->enable || secondsLeft <= 0) co_return;
  co_await engine::Seconds(secondsLeft);
  TenjinHelper::LogEvent("game_time_" + std::to_string(goal->value));
}

// ---- coming and going

float ApplicationUserDetect::TotalPlayedTime() {
  const auto start = Instance() ? Instance()->sessionStartTime : std::nullopt;
  return Saved::TotalPlayTime() + static_cast<float>(start ? Clock::RealSeconds() - *start : 0);
}

void ApplicationUserDetect::CountPlayTime() {
  Saved::TotalPlayTime.Set(TotalPlayedTime());
  sessionStartTime.reset();
}

void ApplicationUserDetect::OnPause(bool isPaused) {
  if (isPaused) {
    Leave();
  } else {
    sessionStartTime = Clock::RealSeconds();
    if (multiTaskState) Return();
  }
  if (multiTaskState) LocalNotificationHelper::Instance().OnApplicationPause(isPaused);
  OnSessionPauseEvent event;
  event.isPaused = isPaused;
  framework::EventCenter::PostEvent(event);
}

void ApplicationUserDetect::Leave() {
  Localytics::Log_AppExit("multitask");
  FirebaseHelper::Instance().LogEvent("multitask_out");
  CountPlayTime();
  analytics::ZephraCloud::SendLogsNow(analytics::EgressFailurePolicy::OffloadToDisk);
  if (!AdOnScreen::IsAppOpenAd()) RememberLeaving();
  if (!multiTaskState) return;
  if (!AdOnScreen::Is()) SaveDataManager::Instance().OnApplicationPause();
  CheckAndAddLocalNotification();
}

void ApplicationUserDetect::Return() {
  // Whoever has started without a network may have one by now.
  if (!ServerTimeHelper::Instance().IsServerTimeSynced()) ServerTimeHelper::Instance().GetServerTime();
  TellIfNotificationsAreAllowed();
  LoggingTcrHelper::Instance().LogSession("multitask");
  FirebaseHelper::Instance().LogEvent("multitask_in");
  Reminders::Cancel();
  CheckTapPnTag(true);
}

void ApplicationUserDetect::LogExit() {
  if (IsSaveDeleted()) return;
  Localytics::Log_BatchedData();
  Localytics::Log_AppExit("force_quit");
  FirebaseHelper::Instance().LogEvent("app_exit");
  BvLogs::BvAppExitLog();
}

// The save comes last, with all that was noted before.
void ApplicationUserDetect::OnQuit() {
  if (IsSaveDeleted()) return;
  RememberLeaving();
  CountPlayTime();
  framework::SaveDataHelper::Instance().SaveImmediate();
}

// ---- notifications

void ApplicationUserDetect::AddNotificationCallback(int second, const std::string& title,
                                                    const std::string& message) {
  pushNotificationCallbacks.push_back(
      {Clock::UtcNow() + engine::TimeSpan::FromSeconds(second), title, message});
}

void ApplicationUserDetect::CheckAndAddLocalNotification() const {
  Reminders::ScheduleWeek();
  for (const auto& [due, title, message] : pushNotificationCallbacks) {
    const auto seconds = static_cast<int>((due - Clock::UtcNow()).TotalSeconds());
    if (seconds > 0) LocalNotificationHelper::Instance().Add(seconds, title, message, "", -1);
  }
}

void ApplicationUserDetect::CheckTapPnTag(bool isMultiTaskTapPn) {
  Reminders::FollowTap(isMultiTaskTapPn);
}

}  // namespace game
