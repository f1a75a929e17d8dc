#pragma once

#include "engine/motion/Animator.h"

namespace game {

// The player jumps for joy when he has bought something or served a car, unless he is on his way already or
// has his hands full.
class PlayerJoy : public engine::Component {
 public:
  void OnCreated() override;

 private:
  void Cheer();
};

}  // namespace game
