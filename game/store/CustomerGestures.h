#pragma once

#include "engine/motion/Animator.h"

namespace game {

// The small movements that show how a customer feels.
class CustomerGestures : public engine::Component {
 public:
  engine::Ref<engine::Animator> _animator;  // has the triggers "PickUp", "Cheer" and "Wave"

  static auto Fields() { return engine::Fields<&CustomerGestures::_animator>(); }

  void Reach();  // for something that he gets
  void BeGlad();

  void OnEnabled() override;

 private:
  bool IsFree() const;
  engine::FrameTask WaveNowAndThen();
};

}  // namespace game
