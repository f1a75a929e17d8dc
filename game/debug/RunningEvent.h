#pragma once

#include <stdexcept>

#include "game/liveevents/LiveEventManager.h"

namespace game {

// For commands that need a live event. Raises a std::runtime_error while there is none.
inline LiveEventManager& RunningEvent() {
  LiveEventManager& event = LiveEventManager::Instance();
  if (!event.IsEventStarted()) throw std::runtime_error("there is no live event now");
  return event;
}

}  // namespace game
