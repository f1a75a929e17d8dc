#pragma once

#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"
#include "engine/walk/Agent.h"

namespace game {

// Strolls from one place of the square to another, and looks about at each.
class Passerby : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> Places;  // its children are where people like to stand
  float LeastStay = 0.5f;
  float LongestStay = 4;

  static auto Fields() {
    return engine::Fields<&Passerby::Places, &Passerby::LeastStay, &Passerby::LongestStay>();
  }

  void OnCreated() override;
  void OnStart() override;

 private:
  engine::FrameTask Stroll();
  glm::vec3 ChoosePlace() const;
  void SetWalking(bool isWalking);

  double setOut_ = 0;  // game time, while he is under way
  engine::Ref<engine::Agent> agent_;
  engine::Ref<engine::Animator> animator_;
};

}  // namespace game
