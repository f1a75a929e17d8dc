#pragma once

#include "engine/motion/Animator.h"

namespace game {

struct OnPlayerAtLossEvent;

// The small movements that show how a customer feels.
class CustomerGestures : public engine::Component {
 public:
  engine::Ref<engine::Animator> _animator;  // has the triggers "PickUp", "Cheer", "Wave" and "Impatient"

  static auto Fields() { return engine::Fields<&CustomerGestures::_animator>(); }

  void Reach();  // for something that he gets
  void BeGlad();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void CallPlayer(OnPlayerAtLossEvent& event);
  bool IsStanding() const;
  bool IsFree() const;
  // Waves at first; who gets nothing for long taps his foot.
  engine::FrameTask PassTheTime();

  float waited_ = 0;
};

}  // namespace game
