#pragma once

#include "engine/base/Callback.h"

namespace game {

// Tells the player that something of the game can't be loaded, in an alert that needs nothing to be loaded
// itself.
class LoadFailure {
 public:
  // For what the game can't go on without.
  static void OfferRetry(engine::Callback<> retry);
  // For what it can.
  static void Tell(engine::Callback<> goOn = {});
};

}  // namespace game
