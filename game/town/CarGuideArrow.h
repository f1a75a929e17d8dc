#pragma once

#include "engine/motion/Animator.h"
#include "engine/picture/Visual.h"

namespace game {

// Shows the player's car the way to the store that comes next, and hovers over that store once it is in
// sight.
class CarGuideArrow {
 public:
  engine::Ref<engine::SceneObject> arrowTransform;  // turns on the car
  engine::Ref<engine::SceneObject> arrowModel;
  engine::Ref<engine::Animator> arrowAnimator;  // has the trigger "+Y"

  static engine::FieldList<CarGuideArrow> Fields();

  void Init();
  void Update(const engine::SceneObject& car);

 private:
  void PointToStore(const engine::SceneObject& car);
  void HoverOverStore();

  engine::Ref<engine::SceneObject> store_;  // none when there is nowhere to lead him
  engine::Ref<engine::Visual> sign_;
  glm::vec3 arrowOriginalLocalPosition{0};
};

}  // namespace game
