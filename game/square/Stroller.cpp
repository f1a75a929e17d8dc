/*
 * Turns the stick into movement each frame: its direction is rotated by the camera's heading,
 * given to the mover, and used to turn the figure, while its strength picks the animation and the
 * sound of steps. StickTowards goes the other way, from a place in the world to the stick that
 * leads there. Both use the same rotation with opposite angles, so they have to change together.
 */
#include "game/square/Stroller.h"

#include "engine/base/Text.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Facts.h"
#include "engine/walk/NextCorner.h"
#include "game/stage/GameJoystick.h"

namespace game {
namespace {

const engine::Registered<Stroller> registeredStroller;

constexpr float kTurnsASecond = 12;

// From the stick to the ground and back: up on the screen is away from the camera.
float CameraTurn() {
  const engine::Camera* camera = engine::Camera::Main();
  return camera ? glm::radians(camera->Owner().Angles().y) : 0;
}

// At a quarter turn (0, 1) becomes (1, 0): with the camera turned by 90 degrees, up on the stick
// leads along x.
glm::vec2 Rotate(const glm::vec2& direction, float angle) {
  const float sine = std::sin(angle);
  const float cosine = std::cos(angle);
  return {direction.x * cosine + direction.y * sine, direction.y * cosine - direction.x * sine};
}

}  // namespace

void Stroller::OnCreated() {
  engine::ISteered::SetCurrent(this);
  engine::Facts::Add("player", *this, [this] {
    const glm::vec3 position = Owner().Position();
    return engine::Format("{0:F1} {1:F1}", position.x, position.z);
  });
}

void Stroller::OnStart() {
  mover_ = Find<engine::Mover>();
  animator_ = Owner().FindBelow<engine::Animator>();
}

void Stroller::OnUpdate() {
  if (!mover_) return;
  const glm::vec2 stick = Stick ? Stick->Value() : GameJoystick::Value();
  const glm::vec2 way = Rotate(stick, CameraTurn());
  const glm::vec3 direction(way.x, 0, way.y);
  mover_->Move(direction * Speed);
  Turn(direction);
  ShowPace(glm::length(stick));
}

glm::vec2 Stroller::StickTowards(const glm::vec3& place) const {
  const glm::vec3 way = engine::NextCorner(Owner().Position(), place) - Owner().Position();
  const float distance = glm::length(glm::vec2(way.x, way.z));
  // There is no direction to divide out when he is there already. Otherwise the stick is full from
  // a distance of 1.4 on, and half at 0.4.
  if (distance < 1e-4f) return glm::vec2(0);
  // Slower near the goal, so as not to run past it.
  return Rotate(glm::vec2(way.x, way.z) / distance, -CameraTurn()) * std::min(1.0f, 0.3f + distance / 2);
}

void Stroller::Turn(const glm::vec3& direction) {
  if (!Figure || glm::dot(direction, direction) < 1e-6f) return;
  const glm::quat goal = glm::angleAxis(std::atan2(direction.x, direction.z), glm::vec3(0, 1, 0));
  // The exponential makes the turn equally quick at any frame rate: at 60 frames a second, each
  // closes about 18% of the angle that is left.
  const float part = 1 - std::exp(-engine::Time::Delta() * kTurnsASecond);
  Figure->SetLocalRotation(glm::slerp(Figure->LocalRotation(), goal, part));
}

void Stroller::ShowPace(float strength) {
  const int pace = strength < 0.05f ? 0 : strength < 0.5f ? 1 : strength < 0.85f ? 2 : 3;
  if (animator_) animator_->SetInt("MoveState", pace);
  // The sound is touched only when walking begins or ends, so a change from pace 1 to 3 doesn't
  // start it anew.
  if (isWalking_ == (pace > 0)) return;
  isWalking_ = pace > 0;
  if (Steps) isWalking_ ? Steps->Play() : Steps->Stop();
}

}  // namespace game
