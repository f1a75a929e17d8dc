#include "game/stage/ShakingAnimator.h"

#include <cmath>

#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"

namespace game {

engine::FieldList<ShakingAnimator> ShakingAnimator::Fields() {
  return engine::Fields<&ShakingAnimator::animationCurve, &ShakingAnimator::length, &ShakingAnimator::fps>();
}

void ShakingAnimator::StartAnim(engine::SceneObject& panel) {
  if (animFrameTask) return;
  shaken = &panel;
  rest = panel.LocalPosition();
  framework::SceneObjectApi::BvStartFrameTask(animFrameTask, framework::GlobalContext::Instance(),
                                              Shake(shaken, rest, animationCurve, length, fps));
}

engine::FrameTask ShakingAnimator::Shake(engine::Ref<engine::SceneObject> panel, glm::vec3 rest,
                                         engine::Curve curve, float length, int fps) {
  const float frames = length * static_cast<float>(fps);
  for (int i = 0; i < static_cast<int>(std::ceil(frames)) && panel; ++i) {
    panel->SetLocalPosition(rest + glm::vec3(curve.At(static_cast<float>(i) / frames), 0, 0));
    co_await engine::Frames(60 / fps);
  }
  if (panel) panel->SetLocalPosition(rest);
}

void ShakingAnimator::StopAnim() {
  if (!animFrameTask) return;
  engine::Component::StopTask(animFrameTask);
  if (shaken) shaken->SetLocalPosition(rest);
}

}  // namespace game
