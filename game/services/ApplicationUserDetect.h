#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/services/Reminder.h"

namespace game {

// Sees the player come and go, from the start of the program to its end: counts his sessions and his time,
// saves when he leaves, and reminds him of the game while he is away.
class ApplicationUserDetect : public engine::Component {
 public:
  enum class AppUpdateResultEnum { None = 0, OptionalUpdate = 1, ForceUpdate = 2, Success = 3, Fail = 4 };

  // None before the first scene.
  static ApplicationUserDetect* Instance();

  static engine::FieldList<ApplicationUserDetect> Fields() { return {}; }

  // Of the check that begins with the program.
  AppUpdateResultEnum AppUpdateResult() const { return appUpdateResult; }
  // The player goes on with the version that he has.
  void PutUpdateOff() { appUpdateResult = AppUpdateResultEnum::Success; }
  // In seconds, over all runs and up to now.
  static float TotalPlayedTime();
  // Begins what is told every now and then.
  void StartLogging();
  // Leads to where a notification points that the player has tapped.
  void CheckTapPnTag(bool isMultiTaskTapPn);
  // A notification in that many seconds, if he isn't here then.
  void AddNotificationCallback(int second, const std::string& title, const std::string& message);

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool isPaused) override;
  void OnQuit() override;

 private:
  struct PushNotificationCallback {
    engine::DateTime due;
    std::string title;
    std::string message;
  };

  engine::FrameTask WaitForLaunchEnd();
  engine::FrameTask LogBatches();
  engine::FrameTask LogPlayedMinutes();
  void Leave();
  void Return();
  void LogExit();
  void CountPlayTime();
  void CheckAndAddLocalNotification() const;

  AppUpdateResultEnum appUpdateResult = AppUpdateResultEnum::None;
  // Until then, pauses and returns belong to the launch.
  bool multiTaskState = false;
  std::optional<double> sessionStartTime;  // none while he is away
  std::vector<PushNotificationCallback> pushNotificationCallbacks;
};

}  // namespace game
