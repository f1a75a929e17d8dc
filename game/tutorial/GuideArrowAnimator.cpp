/*
 * Moves the arrow along its curve from when it comes into view until it leaves it, and then puts
 * it back. On a weak device the component removes itself instead.
 */
#include "game/tutorial/GuideArrowAnimator.h"

#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<GuideArrowAnimator> registeredGuideArrowAnimator;

}  // namespace

void GuideArrowAnimator::OnBecameVisible() {
  if (WeakDevice::Is()) return engine::SceneObject::Destroy(*this);
  // Taken once, so that heights are added to the same resting place and never pile up.
  if (!initPos) initPos = Owner().LocalPosition();
  if (!animFrameTask) StartTask(animFrameTask, Bob());
}

engine::FrameTask GuideArrowAnimator::Bob() {
  constexpr int kFramesPerSecond = 60;
  const int steps = std::max(1, fps);
  const float step = 1 / (static_cast<float>(steps) * animLength);
  // With the default values 30 steps of 2 frames each take the curve from 1/30 to 1, and then i
  // goes from 30 back to 1.
  for (int i = 1;; i = i % steps + 1) {
    co_await engine::Frames(std::max(1, kFramesPerSecond / steps));
    const float height = animationCurve.At(step * static_cast<float>(i));
    Owner().SetLocalPosition(*initPos + glm::vec3(0, height, 0));
  }
}

void GuideArrowAnimator::OnBecameInvisible() {
  StopTask(animFrameTask);
  if (initPos) Owner().SetLocalPosition(*initPos);
}

}  // namespace game
