/*
 * Eases a remembered point towards the target and sets its object back from that point along the
 * object's own view.
 */
#include "engine/picture/FollowCamera.h"

namespace engine {
namespace {

const Registered<FollowCamera> registered;

}  // namespace

void FollowCamera::OnStart() {
  if (Target) followed_ = Target->Position();
  Place();
}

void FollowCamera::OnLateUpdate() {
  if (!Target) return;
  // After Lag seconds about 0.37 of the gap is left, whatever the frame rate.
  const float kept = Lag > 0 ? std::exp(-Time::Delta() / Lag) : 0;
  followed_ = glm::mix(Target->Position(), followed_, kept);
  Place();
}

void FollowCamera::Place() {
  Owner().SetPosition(followed_ - Owner().Forward() * Distance - Owner().Up() * Lift);
}

}  // namespace engine
