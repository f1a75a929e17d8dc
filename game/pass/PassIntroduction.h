#pragma once

#include "engine/base/PerRun.h"
#include "engine/scene/FrameTask.h"

namespace engine {
class Button;
}

namespace game {

// Shows a newcomer the pass: what it is about, how to buy a level, which costs him nothing this once, and how
// to claim what it gives. Until then he can do nothing else, as long as there is somebody to point the way.
class PassIntroduction {
 public:
  // He hasn't seen it, and there is a level to show it with.
  static bool IsDue();
  static bool IsRunning() { return *isRunning; }

  // Each follows the one before: the pass has opened, then the question whether to buy, then it is bought.
  static engine::FrameTask Begin();
  static engine::FrameTask PointAtPurchase(engine::Ref<engine::Button> button);
  static void PointAtReward();
  // Whatever has happened.
  static void End() { *isRunning = false; }

 private:
  static inline engine::PerRun<bool> isRunning;
};

}  // namespace game
