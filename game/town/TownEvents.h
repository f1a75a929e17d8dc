#pragma once

#include "framework/Event.h"

namespace game {

struct OnFeastEvent : framework::IEvent {};       // the store is complete, or the next one is open
struct OnPlayersCarHonks : framework::IEvent {};  // for joy

}  // namespace game
