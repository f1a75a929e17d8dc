#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Whoever can be in an `Area`: an upright cylinder around its object. Everybody who walks or drives has
// exactly one.
class Body : public Component {
 public:
  static constexpr bool kOnlyOne = true;

  float Radius = 0.6f;
  float Height = 2.4f;

  static auto Fields() { return engine::Fields<&Body::Radius, &Body::Height>(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
};

}  // namespace engine
