#pragma once

#include "engine/base/Curve.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

// Lets a guide arrow bob while it is in view, except on weak devices.
class GuideArrowAnimator : public engine::Component {
 public:
  engine::Curve animationCurve;  // how high it is, over one time up and down
  float animLength = 1;          // of that, in seconds
  int fps = 30;

  static auto Fields() {
    return engine::Fields<&GuideArrowAnimator::animationCurve, &GuideArrowAnimator::animLength,
                          &GuideArrowAnimator::fps>();
  }

  void OnBecameVisible() override;
  void OnBecameInvisible() override;

 private:
  engine::FrameTask Bob();

  std::optional<glm::vec3> initPos;
  engine::TaskHandle animFrameTask;
};

}  // namespace game
