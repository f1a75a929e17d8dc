/*
 * Gives virtual cameras the game's common angles, clip planes and distances, and keeps the main
 * camera at an offset from a target if both exist. The static methods write only to the camera
 * they are given; the target and its offset serve OnLateUpdate alone.
 */
#include "game/stage/CameraManager.h"

#include "game/stage/MainCamera.h"
#include "game/tables/Constant.h"

namespace game {
namespace {

const engine::Registered<CameraManager> registeredCameraManager;

constexpr float kPitch = 40;
constexpr float kUpgradeDistance = 180;

}  // namespace

void CameraManager::InitPlayerCamera(engine::VirtualCamera& vcam) {
  vcam.Owner().SetParent(nullptr);
  vcam.Owner().SetLocalAngles({kPitch, Constant::EVENT_CAMERA_Y, vcam.Owner().LocalAngles().z});
  SetClipPlane(vcam, -1, -1);
}

void CameraManager::InitEventCamera(engine::VirtualCamera& vcam, float offsetAngleY, float near, float far) {
  const glm::vec3 angles = vcam.Owner().LocalAngles();
  vcam.Owner().SetLocalAngles({angles.x, offsetAngleY + Constant::EVENT_CAMERA_Y, angles.z});
  SetClipPlane(vcam, near, far);
}

void CameraManager::SetClipPlane(engine::VirtualCamera& vcam, float near, float far) {
  // Zero counts as a real distance; only below it the constant steps in, so (-1, 50) gives
  // NEAR_CLIP_PLANE and 50.
  vcam.Near = near < 0 ? Constant::NEAR_CLIP_PLANE : near;
  vcam.Far = far < 0 ? Constant::FAR_CLIP_PLANE : far;
}

void CameraManager::SetCameraDistance(engine::VirtualCamera& vcam) {
  vcam.Distance = Constant::DEFAULT_ZOOM_DISTANCE;
}

void CameraManager::SetUpgradeDistance(engine::VirtualCamera& vcam) {
  vcam.Distance = kUpgradeDistance;
}

void CameraManager::OnLateUpdate() {
  MainCamera* camera = MainCamera::Instance();
  if (target && camera) camera->Owner().SetPosition(target->Position() + positionOffset);
}

}  // namespace game
