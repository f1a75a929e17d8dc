#pragma once

#include "engine/picture/Camera.h"

namespace game {

// Somebody who stands far away from the game, before a camera of his own, to be seen in the interface.
class WardrobeObject : public engine::Component {
 public:
  engine::Ref<engine::Camera> uiRenderingCamera;

  static auto Fields() { return engine::Fields<&WardrobeObject::uiRenderingCamera>(); }

  // None without a window.
  std::shared_ptr<const engine::Texture> SetUICameraRender();
};

}  // namespace game
