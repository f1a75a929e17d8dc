#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace engine {

// The light of a scene. It shines along the forward direction of its object; without one the light is that of
// a fine morning all the same.
class Sun : public Component {
 public:
  Color Light{1, 0.96f, 0.86f};
  float Strength = 1;
  Color Sky{0.72f, 0.80f, 0.95f};     // what falls from above into the shadows
  Color Ground{0.78f, 0.70f, 0.66f};  // and what comes back from below

  static auto Fields() { return engine::Fields<&Sun::Light, &Sun::Strength, &Sun::Sky, &Sun::Ground>(); }

  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace engine
