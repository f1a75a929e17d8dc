#pragma once

#include "engine/base/Curve.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

// Shakes something to and fro, as a head says no. It goes on when what it belongs to is switched off.
class ShakingAnimator {
 public:
  engine::Curve animationCurve;  // how far to the side, from 0 to 1
  float length = 0.65f;
  int fps = 60;

  static engine::FieldList<ShakingAnimator> Fields();

  // Nothing while it shakes.
  void StartAnim(engine::SceneObject& panel);
  void StopAnim();

 private:
  static engine::FrameTask Shake(engine::Ref<engine::SceneObject> panel, glm::vec3 rest, engine::Curve curve,
                                 float length, int fps);

  engine::TaskHandle animFrameTask;
  engine::Ref<engine::SceneObject> shaken;
  glm::vec3 rest{0};
};

}  // namespace game
