#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/scene/FrameTask.h"

namespace engine {
class Mover;
}

namespace game {

class MainPlayerController;

// How the player goes where the stick says: his pace, the way he looks, the dust that he raises, and his
// hands, which he holds a little further away meanwhile.
class PlayerWalk {
 public:
  explicit PlayerWalk(MainPlayerController& player) : player_(player) {}

  bool IsMoving() const { return isRunning; }
  // Nothing that he runs against holds him up.
  bool IsGettingAhead() const;
  const glm::vec3& Movement() const { return _movement; }
  float InputStrength() const { return _dynamicSpeed; }

  void Init();
  void Steer(const glm::vec2& stick);
  // How the stick must be held to head for a place.
  glm::vec2 StickTowards(const glm::vec3& place) const;
  void Step(float seconds);
  // Unless he walks, he turns to who plays.
  void TurnToCamera();
  // He is led from now on.
  void LetGo();

 private:
  void SetMoving(bool isMoving);
  void TurnModel();
  engine::FrameTask TurnSlowly();
  void ShowSmoke();
  void DisableSmoke();
  engine::FrameTask HideSmoke();
  void EaseCarriedItems(float seconds);

  MainPlayerController& player_;
  engine::Ref<engine::Mover> mover_;
  float _dynamicSpeed = 0;
  glm::vec3 _movement{0};
  glm::vec3 velocity_{0};
  glm::quat targetRot{1, 0, 0, 0};
  float smokeRate_ = 0;
  bool isRunning = false;
  engine::TaskHandle rotateFrameTask;
  engine::TaskHandle smokeFrameTask;
};

}  // namespace game
