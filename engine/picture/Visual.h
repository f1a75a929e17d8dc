#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace engine {

// Something to be seen: a model, a flat picture. It knows whether a camera has it in view, and tells all
// components of its object when that changes.
class Visual : public Component {
 public:
  static constexpr bool kIsForEyes = true;

  struct Sphere {
    glm::vec3 middle{0};
    float radius = 0;
  };

  // As of the last frame. Also where nothing is drawn, for want of a window.
  bool IsOnScreen() const { return isOnScreen_; }
  // Around all of it, in the world.
  virtual Sphere Extent() const = 0;

  // Below 1 one can see through it.
  float Alpha = 1;

  static auto Fields() { return engine::Fields<&Visual::Alpha>(); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class Picture;

  void SetOnScreen(bool isOnScreen);

  bool isOnScreen_ = false;
};

}  // namespace engine
