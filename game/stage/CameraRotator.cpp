/*
 * Sets its object's forward to that of the main camera, or to its opposite, so it lies parallel to
 * the view wherever it stands. Coming into view turns it once or starts a task that does so each
 * frame, until it goes out of view.
 */
#include "game/stage/CameraRotator.h"

#include "engine/picture/Camera.h"

namespace game {
namespace {

const engine::Registered<CameraRotator> registeredCameraRotator;

}  // namespace

engine::FieldList<CameraRotator> CameraRotator::Fields() {
  return engine::Fields<&CameraRotator::reverse, &CameraRotator::isStatic, &CameraRotator::isScreenUI>();
}

void CameraRotator::RotateCamera() {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return;
  const glm::vec3 forward = camera->Owner().Forward();
  Owner().SetForward(reverse ? -forward : forward);
}

void CameraRotator::OnEnabled() {
  if (isScreenUI) RotateCamera();
}

void CameraRotator::OnBecameVisible() {
  if (isStatic) {
    RotateCamera();
  } else {
    // An older task must end first, else two would turn it.
    StopTask(rotateCameraFrameTask);
    StartTask(rotateCameraFrameTask, Follow());
  }
}

void CameraRotator::OnBecameInvisible() {
  StopTask(rotateCameraFrameTask);
}

engine::FrameTask CameraRotator::Follow() {
  while (true) {
    RotateCamera();
    co_await engine::NextFrame();
  }
}

}  // namespace game
