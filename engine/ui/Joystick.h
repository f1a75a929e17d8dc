#pragma once

#include "engine/ui/RectPart.h"
#include "engine/ui/Touch.h"

namespace engine {

// A stick that is there wherever the first finger comes down beside all widgets. Its object fills the part of
// the screen where that may be.
class Joystick : public RectPart {
 public:
  Ref<Rect> Ring;
  Ref<Rect> Knob;
  float Radius = 110;  // how far the knob goes

  static auto Fields() { return engine::Fields<&Joystick::Ring, &Joystick::Knob, &Joystick::Radius>(); }

  // From -1 to 1 each, no longer than 1: the stick's, or else that of the keys.
  glm::vec2 Value() const;

  void OnCreated() override;
  void OnDisabled() override;

 private:
  void OnTouch(const Touch& touch);
  void Let();

  glm::vec2 value_{0};
  bool isHeld_ = false;
};

}  // namespace engine
