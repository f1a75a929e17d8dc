#pragma once

#include "engine/scene/Component.h"
#include "game/wardrobe/IPosing.h"

namespace game {

// Stands on every outfit.
class CharacterOutFit : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> HeadTransform;  // where hats go
  engine::Ref<IPosing> AnimationController;

  static engine::FieldList<CharacterOutFit> Fields();
};

}  // namespace game
