#pragma once

#include "engine/motion/Animator.h"
#include "engine/scene/Assets.h"

namespace game {

class CarNode;

// The player's car as it waits for him at the exit of a store, with the pad that takes him into it.
class StaticPlayerCar : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;  // has the flag "Open", for its door
  engine::TemplateRef carNodeRef;

  static engine::FieldList<StaticPlayerCar> Fields();

  // Makes the pad where that object is, and as a part of it.
  void StartLoadCarNode(engine::SceneObject& target);
  void StartWaitToGo() { animator->SetBool("Open", true); }
  void StopWaitToGo() { animator->SetBool("Open", false); }
  // Off to the town.
  void ChangeScene();
};

}  // namespace game
