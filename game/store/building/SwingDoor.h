#pragma once

#include "engine/motion/Animator.h"

namespace game {

// A door that is open as long as somebody stands in it. On weak devices it always is.
class SwingDoor : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;  // has the flag "IsOpen"

  static engine::FieldList<SwingDoor> Fields();

  void OnCreated() override;
  void OnAreaEntered(engine::Body& /*visitor*/) override { Count(1); }
  void OnAreaLeft(engine::Body& /*visitor*/) override { Count(-1); }

 protected:
  virtual void StandOpen() = 0;

 private:
  void Count(int change);

  int num = 0;  // who stand in it
};

}  // namespace game
