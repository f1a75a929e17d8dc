#pragma once

#include "game/stage/ScaleAnimator.h"

namespace game {

// Hops a few times where it stands: whoever doesn't know what to do, and minds no arrow, sees that. Who
// starts it again meanwhile lets it go on.
class Beckoning : public ScaleAnimator {
 public:
  static void Start(engine::SceneObject& thing);      // it gets taller, so that nobody is pushed aside
  static void StartFlat(engine::SceneObject& plate);  // it gets wider

  void OnStart() override { StartTask(Hop()); }
  void OnDisabled() override;

 private:
  static void Start(engine::SceneObject& thing, const glm::vec3& stretch);
  engine::FrameTask Hop();

  glm::vec3 stretch_{0};
  int hopsLeft_ = 1;
};

}  // namespace game
