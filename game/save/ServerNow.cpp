#include "game/save/ServerNow.h"

#include "engine/base/Clock.h"
#include "framework/ServerTimeHelper.h"

namespace game {

engine::DateTime ServerNow() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  return clock.IsServerTimeSynced() ? clock.ServerDateTime() : engine::Clock::UtcNow();
}

}  // namespace game
