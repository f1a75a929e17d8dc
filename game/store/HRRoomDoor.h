#pragma once

#include "engine/motion/Animator.h"

namespace game {

// The door of the office is open as long as somebody stands in it.
class HRRoomDoor : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;  // has the flag "IsOpen"
  engine::Ref<engine::SceneObject> doorPivot;
  glm::vec3 doorOpenAngles{0};  // on weak devices it stays so

  static engine::FieldList<HRRoomDoor> Fields();

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void Count(int change);

  int num = 0;  // who stand in it
};

}  // namespace game
