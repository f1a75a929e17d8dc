#include "framework/ServerTimeHelper.h"

#include "engine/base/Clock.h"
#include "framework/BvDebug.h"

namespace framework {

engine::DateTime ServerTimeHelper::ServerDateTime() const {
  BvDebug::LogError("ServerTime", "Server time is not synced yet, ServerDateTime won't be correct");
  return engine::DateTime::UnixEpoch() + engine::Clock::RealTime();
}

}  // namespace framework
