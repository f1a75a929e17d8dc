/*
 * Follows the current VirtualCamera after the other updates of a frame, blending from the shot
 * last shown whenever another takes over. Without a current one the camera stays where it is.
 */
#include "engine/picture/CameraRig.h"

#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"

namespace engine {
namespace {

const Registered<CameraRig> registeredCameraRig;

// A wide window shows more at its sides, so it looks a little closer: there is more to see of all, and less
// to draw.
float Nearness(const glm::vec2& size) {
  // A window of 1920 by 1080 gives about 0.84, so 27 degrees become about 22.7; an upright one
  // gives 1.
  return std::pow(std::max(size.x / size.y, 1.0f), -0.3f);
}

}  // namespace

void CameraRig::OnLateUpdate() {
  VirtualCamera* next = VirtualCamera::Current();
  if (next != current_.Get()) Turn(next);
  if (!next) return;

  const float seconds = Time::Delta();
  const glm::vec3 goal = next->Goal();
  // After Lag seconds about 37% of the way is left, however many frames that took.
  place_ = next->Lag > 0 ? glm::mix(goal, place_, std::exp(-seconds / next->Lag)) : goal;
  const Shot wanted{place_, next->Owner().Rotation(), next->FieldOfView, next->Near, next->Far};
  if (!IsBlending()) return Show(wanted);

  blended_ = std::min(blended_ + seconds / std::max(BlendTime, 1e-3f), 1.0f);
  const float part = glm::smoothstep(0.0f, 1.0f, blended_);
  Show({glm::mix(from_.position, wanted.position, part), glm::slerp(from_.rotation, wanted.rotation, part),
        glm::mix(from_.fieldOfView, wanted.fieldOfView, part), glm::mix(from_.near, wanted.near, part),
        glm::mix(from_.far, wanted.far, part)});
}

void CameraRig::Turn(VirtualCamera* next) {
  blended_ = current_.WasSet() ? 0.0f : 1.0f;
  current_ = next;
  // Starts from what is on the screen, so a blend that is interrupted doesn't jump.
  from_ = shown_;
  if (next) place_ = next->Goal();
}

void CameraRig::Show(const Shot& shot) {
  shown_ = shot;
  Owner().SetPosition(shot.position);
  Owner().SetRotation(shot.rotation);
  if (auto* camera = Find<Camera>()) {
    camera->FieldOfView = shot.fieldOfView * Nearness(camera->PictureSize());
    camera->Near = shot.near;
    camera->Far = shot.far;
  }
}

}  // namespace engine
