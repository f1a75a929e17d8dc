#pragma once

#include "engine/picture/VirtualCamera.h"

namespace game {

// How the game is looked at: every view from the same side, and from far enough to see a store's corner.
class CameraManager : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;
  glm::vec3 positionOffset{0};

  static auto Fields() { return engine::Fields<&CameraManager::target, &CameraManager::positionOffset>(); }

  // Keeps the main camera there, where no rig does so.
  void SetTarget(engine::SceneObject* followed) { target = followed; }

  // ---- for the views; below 0 a plane is where it always is
  static void InitPlayerCamera(engine::VirtualCamera& vcam);
  static void InitEventCamera(engine::VirtualCamera& vcam, float offsetAngleY = 0, float near = -1,
                              float far = -1);
  static void SetClipPlane(engine::VirtualCamera& vcam, float near, float far);
  static void SetCameraDistance(engine::VirtualCamera& vcam);
  static void SetUpgradeDistance(engine::VirtualCamera& vcam);

  void OnLateUpdate() override;
};

}  // namespace game
