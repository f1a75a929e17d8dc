#pragma once

#include "engine/base/TimeSpan.h"

namespace game {

// The pack that a new player is offered for some days.
class StarterPackOffer {
 public:
  // It has begun, is neither over nor bought.
  static bool IsRunning();
  static engine::TimeSpan TimeLeft();
  static void Begin();
};

}  // namespace game
