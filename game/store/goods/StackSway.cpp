/*
 * Treats the pile as a damped spring. `Step` turns the carrier's movement into a wanted lean, in
 * his own axes, and pulls the present lean towards it; `Land` gives a push downwards. `Bend` only
 * reads the result, so it belongs after the frame's `Step`.
 */
#include "game/store/goods/StackSway.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace game {
namespace {

// The damping is well below 2 * sqrt(170), about 26, so the pile swings past its goal before it
// rests.
constexpr float kStiffness = 170;
constexpr float kDamping = 11;
constexpr float kLeanPerSpeed = 0.016f;
constexpr float kMostLean = 0.22f;
constexpr float kLandingSpeed = -1.6f;

}  // namespace

void StackSway::Step(const engine::SceneObject& carrier, float seconds) {
  const glm::vec3 position = carrier.Position();
  const glm::vec3 moved = hasPosition_ ? position - carrierPosition_ : glm::vec3(0);
  carrierPosition_ = position;
  hasPosition_ = true;
  if (seconds <= 0 || (isStill_ && moved == glm::vec3(0))) return;

  // At 5 units per second the lean is 0.08 against the movement; from 13.75 on it is held at 0.22.
  glm::vec3 wanted = glm::inverse(carrier.Rotation()) * moved * (-kLeanPerSpeed / seconds);
  wanted.y = 0;
  const float length = glm::length(wanted);
  if (length > kMostLean) wanted *= kMostLean / length;

  // In steps that a slow frame can't make swing ever wider.
  constexpr float kLongestStep = 1.0f / 60;
  // At most 0.1 seconds are made up for, however long the frame was.
  for (float rest = std::min(seconds, 0.1f); rest > 0; rest -= kLongestStep) {
    const float step = std::min(rest, kLongestStep);
    speed_ += ((wanted - lean_) * kStiffness - speed_ * kDamping) * step;
    lean_ += speed_ * step;
  }
  constexpr float kUnseen = 0.002f;
  isStill_ = length == 0 && glm::length(lean_) < kUnseen && glm::length(speed_) < kUnseen * 10;
  if (isStill_) lean_ = speed_ = glm::vec3(0);
}

void StackSway::Land() {
  // Set, not added, so that several landings in a row don't press the pile ever deeper.
  speed_.y = kLandingSpeed;
  isStill_ = false;
}

glm::vec3 StackSway::Bend(const glm::vec3& slot, const glm::vec3& lowest) const {
  // A bend, not a tilt: the top goes much further than the middle.
  const float height = slot.y - lowest.y;
  // A height of 1 gives a reach of 1, a height of 2 already 2.8.
  const float reach = height * (0.6f + 0.4f * height);
  return slot + glm::vec3(lean_.x * reach, lean_.y * height, lean_.z * reach);
}

}  // namespace game
