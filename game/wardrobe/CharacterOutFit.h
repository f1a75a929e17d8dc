#pragma once

#include "engine/scene/Component.h"

namespace game {

class CharacterAnimationController;

// Stands on every outfit.
class CharacterOutFit : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> HeadTransform;  // where hats go
  engine::Ref<CharacterAnimationController> AnimationController;

  static engine::FieldList<CharacterOutFit> Fields();
};

}  // namespace game
