/*
 * Gives the time that timers count by and what is left of one, by the server's clock once it is
 * synced.
 */
#include "game/save/ServerNow.h"

#include "engine/base/Clock.h"
#include "framework/ServerTimeHelper.h"

namespace game {

engine::DateTime ServerNow() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  return clock.IsServerTimeSynced() ? clock.ServerDateTime() : engine::Clock::UtcNow();
}

engine::TimeSpan TimeUntil(const SavedValue<engine::DateTime>& end, engine::TimeSpan longest) {
  const engine::DateTime now = ServerNow();
  const bool isSure = framework::ServerTimeHelper::Instance().IsServerTimeSynced();
  // Only the server's time may shorten a saved end, as the device's may itself be wrong. With
  // `longest` at 2 hours and an end 5 hours off, the end is saved anew as 2 hours from now.
  if (isSure && end() - now > longest) end.Set(now + longest);
  return end() - now;
}

}  // namespace game
