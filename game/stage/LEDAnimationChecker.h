#pragma once

#include "engine/motion/Animator.h"

namespace game {

// Spares weak devices an animation that is only for the eye.
class LEDAnimationChecker : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;

  static auto Fields() { return engine::Fields<&LEDAnimationChecker::animator>(); }

  void OnCreated() override;
};

}  // namespace game
