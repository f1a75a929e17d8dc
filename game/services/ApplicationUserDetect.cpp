#include "game/services/ApplicationUserDetect.h"

#include "engine/base/PerRun.h"
#include "framework/AppUpdateHelper.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/SessionEvents.h"

namespace game {
namespace {

using Saved = PlayerPrefsProperties;

const engine::Registered<ApplicationUserDetect> registeredApplicationUserDetect;
engine::PerRun<engine::Ref<ApplicationUserDetect>> instance;
engine::PerRun<bool> isLaunchCounted;

// A return within the first moments belongs to the launch.
constexpr double kLaunchSeconds = 0.2;

// Launches and returns; those of a day by the device's date.
void CountSession() {
  const engine::DateTime now = engine::Clock::UtcNow();
  const bool isSameDay = Saved::LastSessionTime().Date() == now.Date();
  Saved::SessionCount.Set(Saved::SessionCount() + 1);
  Saved::SessionCountToday.Set(isSameDay ? Saved::SessionCountToday() + 1 : 1);
  Saved::LastSessionTime.Set(now);
}

// What a store earns meanwhile counts from here.
void RememberLeaving() {
  const auto& server = framework::ServerTimeHelper::Instance();
  Saved::OfflineTimer.Set(server.IsServerTimeSynced() ? server.ServerDateTime() : engine::Clock::UtcNow());
}

}  // namespace

ApplicationUserDetect* ApplicationUserDetect::Instance() {
  return instance->Get();
}

void ApplicationUserDetect::OnCreated() {
  *instance = this;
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
  if (!std::exchange(*isLaunchCounted, true)) CountSession();
}

void ApplicationUserDetect::OnPause(bool isPaused) {
  if (isPaused) {
    RememberLeaving();
    SaveDataManager::Instance().OnApplicationPause();
  } else if (engine::Time::Now() >= kLaunchSeconds) {
    CountSession();
  }
  OnSessionPauseEvent event;
  event.isPaused = isPaused;
  framework::EventCenter::PostEvent(event);
}

void ApplicationUserDetect::OnQuit() {
  RememberLeaving();
}

}  // namespace game
