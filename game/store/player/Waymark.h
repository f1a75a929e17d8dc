#pragma once

#include "engine/scene/Component.h"

namespace game {

// An arrow on the ground, some steps ahead of a player who has to go where he can't see yet. It hops, and
// slides on as soon as he comes near.
class Waymark : public engine::Component {
 public:
  static auto Fields() { return engine::NoFields<Waymark>(); }

  // Nothing lies there as long as the goal itself can be seen.
  void LeadTo(const engine::SceneObject& goal, const glm::vec3& from);
  void Hide();

  void OnUpdate() override;

 private:
  void Slide();

  engine::Ref<const engine::SceneObject> goal_;
  glm::vec3 place_{0};
};

}  // namespace game
