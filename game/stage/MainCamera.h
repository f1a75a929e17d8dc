#pragma once

#include "engine/picture/Camera.h"
#include "engine/picture/CameraRig.h"
#include "game/stage/MonoInstance.h"

namespace game {

// The camera that the player looks through, on the object of an engine::Camera.
class MainCamera : public MonoInstance<MainCamera> {
 public:
  engine::Ref<engine::Camera> camera;
  engine::Ref<engine::CameraRig> mainCamera;

  static auto Fields() { return engine::Fields<&MainCamera::camera, &MainCamera::mainCamera>(); }

  glm::vec3 LocalEulerAngles() const { return Owner().LocalAngles(); }
  void SetCyanBg() { camera->Background = {0, 1, 1, 1}; }
  void SetWhiteBg() { camera->Background = {1, 1, 1, 1}; }
  void SetCameraBlendTime(float seconds) { mainCamera->BlendTime = seconds; }

  void OnStart() override;
};

}  // namespace game
