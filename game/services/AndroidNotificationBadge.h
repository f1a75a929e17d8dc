#pragma once

#include <optional>

#include "engine/base/TimeSpan.h"
#include "framework/Singleton.h"

namespace game {

// Calls the player back once a day, at an hour that the configuration names, for as long as he stays away.
class AndroidNotificationBadge : public framework::Singleton<AndroidNotificationBadge> {
 public:
  void Init() const;
  // Until that hour comes next, by the device's own clock.
  engine::TimeSpan GetTriggerTimeInterval();
  void OnApplicationPause(bool isPause);

 private:
  int ScheduleHour();

  std::optional<int> scheduleHour_;
};

}  // namespace game
