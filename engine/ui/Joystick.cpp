/*
 * Turns the way of a finger from where it came down into a direction: OnTouch holds and updates
 * it, Let drops it, and Value falls back to the input's stick while nothing is held.
 */
#include "engine/ui/Joystick.h"

#include "engine/ui/Input.h"

namespace engine {
namespace {

const Registered<Joystick> registeredJoystick;

}  // namespace

void Joystick::OnCreated() {
  Input::OnTouch() += Callback<const Touch&>::To<&Joystick::OnTouch>(this);
  Let();
}

void Joystick::OnDisabled() {
  Let();
}

void Joystick::Let() {
  isHeld_ = false;
  value_ = {0, 0};
  if (Ring) Ring->Owner().SetActive(false);
}

glm::vec2 Joystick::Value() const {
  return isHeld_ ? value_ : Input::Stick();
}

void Joystick::OnTouch(const Touch& touch) {
  if (!IsRunning() || !Ring || !Knob) return;
  if (touch.phase >= TouchPhase::Ended) return Let();
  if (touch.phase == TouchPhase::Began) {
    if (touch.isOnWidget || !Place().Own().Contains(Place().ToLocal(touch.position))) return;
    isHeld_ = true;
    Ring->Owner().SetActive(true);
    Ring->Position += Place().ToLocal(touch.position) - glm::vec2(Ring->Owner().LocalPosition());
  }
  if (!isHeld_) return;
  const glm::vec2 way = Place().ToLocal(touch.position) - Place().ToLocal(touch.start);
  const float length = glm::length(way);
  // Proportional up to Radius and of length 1 beyond: with 110, a way of 55 gives 0.5 and one of
  // 1000 gives 1.
  value_ = way / std::max(length, Radius);
  Knob->Position = value_ * Radius;
}

}  // namespace engine
