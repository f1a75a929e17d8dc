#pragma once

#include "engine/motion/Animator.h"

namespace game {

// Somebody to walk about with in a scene that has nothing of a store: no walls, no goods, no stick.
// Nothing in the game uses it yet.
class Player_mockup : public engine::Component {
 public:
  float movementSpeed = 8;
  engine::Ref<engine::Animator> anim;             // hears of "Moving"
  engine::Ref<engine::SceneObject> camtransform;  // comes along

  static auto Fields() {
    return engine::Fields<&Player_mockup::movementSpeed, &Player_mockup::anim,
                          &Player_mockup::camtransform>();
  }

  void OnUpdate() override;
};

}  // namespace game
