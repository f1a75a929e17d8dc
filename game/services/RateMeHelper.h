#pragma once

#include "framework/Singleton.h"

namespace game {

// When the player may be asked to rate the game.
class RateMeHelper : public framework::Singleton<RateMeHelper> {
 public:
  bool ShouldShowRateMe() const { return false; }
};

}  // namespace game
