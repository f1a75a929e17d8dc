#pragma once

#include <vector>

#include "engine/base/WrittenTypes.h"
#include "engine/walk/Wall.h"
#include "game/stage/ScaleAnimator.h"

namespace engine {
class Particles;
}

namespace game {

// Lets what was just bought pop out of the ground. What stood there when the store was entered keeps still.
class UnlockAnimator : public ScaleAnimator {
 public:
  struct ScalingStep {
    int FrameNum = 0;
    glm::vec3 Scale{1};

    static engine::FieldList<ScalingStep> Fields();
  };

  std::vector<ScalingStep> scalingSteps{{20, {1, 1, 1}}, {10, {1, 0.7f, 1}}, {10, {1, 1, 1}}};
  std::vector<engine::Ref<engine::Obstacle>> navMeshObstacles;  // nobody walks around it before it stands
  engine::Ref<engine::SceneObject> particleTransform;

  static engine::FieldList<UnlockAnimator> Fields();

  void PlayUnlockAnim();

  void OnStart() override;

 protected:
  void OnChangeMap() override;

 private:
  engine::FrameTask Grow();
  void SetObstaclesEnabled(bool isEnabled);
  void ReturnParticles();

  engine::Ref<engine::Particles> unlockParticles;
};

}  // namespace game
