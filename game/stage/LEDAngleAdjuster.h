#pragma once

#include "engine/scene/Component.h"

namespace game {

// Turns something that weak devices, which play no animations, would show the wrong way.
// Nothing in the game uses it yet.
class LEDAngleAdjuster : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> adjustingTransform;
  glm::vec3 angles{0};

  static engine::FieldList<LEDAngleAdjuster> Fields();

  void OnStart() override;
};

}  // namespace game
