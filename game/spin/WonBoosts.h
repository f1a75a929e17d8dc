#pragma once

#include <map>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/terms/RvBoosterType.h"

namespace game {

// Boosts that the player has won, for as long as they last.
class WonBoosts : public framework::Singleton<WonBoosts> {
 public:
  // One that runs already lasts that much longer.
  void Activate(RvBoosterType type, int seconds);
  int SecondsLeft(RvBoosterType type) const;

 private:
  engine::FrameTask Run(RvBoosterType type);

  std::map<RvBoosterType, int> secondsLeft_;
};

}  // namespace game
