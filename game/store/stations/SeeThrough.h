#pragma once

#include "engine/scene/Component.h"

namespace game {

// Grows thin while the player stands behind it, so that he doesn't lose sight of himself.
class SeeThrough : public engine::Component {
 public:
  // The upright pane, in the object's own space, that hides what is behind it.
  float Width = 0;
  float Height = 0;
  float Foot = 0;  // where it begins, above the object
  float Pane = 0;

  static auto Fields() {
    return engine::Fields<&SeeThrough::Width, &SeeThrough::Height, &SeeThrough::Foot, &SeeThrough::Pane>();
  }

  void OnSeen() override;

 private:
  bool Hides(const glm::vec3& place);

  glm::mat4 place_{0};  // that `toOwn_` belongs to: walls stand still
  glm::mat4 toOwn_{1};
  double lastLook_ = 0;
};

}  // namespace game
