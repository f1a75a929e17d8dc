#pragma once

#include "engine/base/Clock.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveKeys.h"
#include "framework/Singleton.h"

namespace game {

// What the analytics want to know of how new players come and stay.
class LoggingTcrHelper : public framework::Singleton<LoggingTcrHelper> {
 public:
  // By the device's own clock.
  engine::DateTime FirstLaunchDate() {
    constexpr auto kKey = framework::SaveKeys::FIRST_LAUNCH_DATE_TIME;
    auto& save = framework::SaveDataHelper::Instance();
    if (!save.HasKey(kKey)) save.SetDateTime(kKey, engine::Clock::LocalNow());
    return save.GetDateTime(kKey, engine::DateTime::Min());
  }
};

}  // namespace game
