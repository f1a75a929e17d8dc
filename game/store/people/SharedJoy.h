#pragma once

#include "engine/motion/Animator.h"

namespace game {

// When the store grows, everybody in it is glad: who stands jumps, who is on his way waves.
class SharedJoy : public engine::Component {
 public:
  void OnCreated() override;

 private:
  engine::FrameTask Cheer();
};

}  // namespace game
