#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace game {

// Sees the player come and go, from the start of the program to its end.
class ApplicationUserDetect : public engine::Component {
 public:
  enum class AppUpdateResultEnum { None = 0, OptionalUpdate = 1, ForceUpdate = 2, Success = 3, Fail = 4 };

  // None before the first scene.
  static ApplicationUserDetect* Instance();

  static engine::FieldList<ApplicationUserDetect> Fields() { return {}; }

  // Of the check that begins with the program.
  AppUpdateResultEnum AppUpdateResult() const { return appUpdateResult; }
  void StartLogging() {}
  // Leads to where a notification points that the player has tapped.
  void CheckTapPnTag(bool /*isMultiTaskTapPn*/) {}
  // Reminds the player in that many seconds, if he isn't in the game then.
  void AddNotificationCallback(int /*second*/, const std::string& /*title*/, const std::string& /*message*/) {
  }

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool isPaused) override;
  void OnQuit() override;

 private:
  AppUpdateResultEnum appUpdateResult = AppUpdateResultEnum::None;
};

}  // namespace game
