#pragma once

#include "engine/scene/Component.h"

namespace game {

// An arrow on the ground, some steps ahead of a player who has to go where he can't see yet. It hops, and
// lies further on each time.
class Waymark : public engine::Component {
 public:
  static auto Fields() { return engine::NoFields<Waymark>(); }

  // Nothing lies there as long as the goal itself can be seen.
  void LeadTo(const engine::SceneObject& goal, const glm::vec3& from);
  void Hide();
};

}  // namespace game
