#pragma once

#include "framework/Event.h"

namespace game {

// The player has left the game or has come back to it, and that is counted and saved already.
struct OnSessionPauseEvent : framework::IEventWithData {
  bool isPaused = false;
};

}  // namespace game
