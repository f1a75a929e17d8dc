#pragma once

#include "engine/scene/FrameTask.h"
#include "game/store/player/Errands.h"

namespace game {

class MainPlayerController;

// Helps a player who has come no further for a while: what his errand is about hops, since not everybody
// minds an arrow, and another arrow lies on the way there.
class IdleAdvice {
 public:
  IdleAdvice(MainPlayerController& player, Errands& errands) : player_(player), errands_(errands) {}

  engine::FrameTask Watch();

 private:
  bool HasNews();
  void Call() const;

  MainPlayerController& player_;
  Errands& errands_;
  double lastStep_ = 0;
  int money_ = 0;
  int goods_ = 0;
};

}  // namespace game
