#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace engine {

// A place from which the scene may be seen: at some distance from what it follows, turned as its own object
// is. The one that was switched on last has the CameraRig.
class VirtualCamera : public Component {
 public:
  Ref<SceneObject> Follow;  // none keeps it where its object stands
  float Distance = 64;
  float Lift = 0;     // how far above the middle of the picture that stands, in units of the world
  float Lag = 0.18f;  // seconds; starts and stops can be seen by it
  float FieldOfView = 27;
  float Near = 10;
  float Far = 200;

  static auto Fields() {
    return engine::Fields<&VirtualCamera::Follow, &VirtualCamera::Distance, &VirtualCamera::Lift,
                          &VirtualCamera::Lag, &VirtualCamera::FieldOfView, &VirtualCamera::Near,
                          &VirtualCamera::Far>();
  }

  // None while all are switched off.
  static VirtualCamera* Current();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class CameraRig;

  // Where it would like to be.
  glm::vec3 Goal() const;
};

}  // namespace engine
