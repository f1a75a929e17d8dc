#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Keeps its distance from somebody, looks the way its object looks, and comes a little late, so that starts and
// stops can be seen.
class FollowCamera : public Component {
 public:
  Ref<SceneObject> Target;
  float Distance = 64;
  float Lag = 0.18f;  // seconds
  // Where on the screen the target stands: up from the middle, in units of the world.
  float Lift = 0;

  static auto Fields() {
    return engine::Fields<&FollowCamera::Target, &FollowCamera::Distance, &FollowCamera::Lag,
                          &FollowCamera::Lift>();
  }

  void OnStart() override;
  void OnLateUpdate() override;

 private:
  void Place();

  glm::vec3 followed_{0};
};

}  // namespace engine
