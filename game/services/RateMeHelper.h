#pragma once

#include "framework/Singleton.h"

namespace game {

// Knows when to ask the player what he thinks of the game.
class RateMeHelper : public framework::Singleton<RateMeHelper> {
 public:
  bool ShouldShowRateMe() const { return false; }
  // The player has got something done.
  void AddRateMeCounter() {}
  // Takes over what the save says of earlier answers.
  void UpdateRateMeCondition() {}
};

}  // namespace game
