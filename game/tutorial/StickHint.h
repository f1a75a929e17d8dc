#pragma once

#include "engine/scene/Component.h"

namespace game {

// Shows a new player how he walks, until he does.
class StickHint : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> picture;

  static auto Fields() { return engine::Fields<&StickHint::picture>(); }

  void OnUpdate() override;
};

}  // namespace game
