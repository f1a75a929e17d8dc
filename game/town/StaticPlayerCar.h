#pragma once

#include "engine/motion/Animator.h"
#include "engine/scene/Assets.h"

namespace game {

class CarNode;

// The player's car as it waits for him at the exit of a store, with the pad that takes him into it.
class StaticPlayerCar : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;  // has the flag "Open", for its door, and the trigger "Comes"
  engine::TemplateRef carNodeRef;

  static engine::FieldList<StaticPlayerCar> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&StaticPlayerCar::Honk>(); }

  // Makes the pad where that object is, and as a part of it.
  void StartLoadCarNode(engine::SceneObject& target);
  // Past the front of the store, to where it is parked.
  void DriveUp() { animator->SetTrigger("Comes"); }
  void StartWaitToGo() { animator->SetBool("Open", true); }
  void StopWaitToGo() { animator->SetBool("Open", false); }
  void Honk();
  // Off to the town.
  void ChangeScene();
};

}  // namespace game
