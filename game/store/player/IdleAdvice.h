#pragma once

#include "engine/scene/FrameTask.h"

namespace game {

class GoodsAdvice;
class MainPlayerController;

// Helps a player who has come no further for a while: the arrow at his feet shows him what his store waits
// for.
class IdleAdvice {
 public:
  IdleAdvice(MainPlayerController& player, const GoodsAdvice& goods) : player_(player), goods_(goods) {}

  engine::FrameTask Watch();

 private:
  void ShowWhatIsNeeded() const;

  MainPlayerController& player_;
  const GoodsAdvice& goods_;  // knows where to go with full hands
};

}  // namespace game
