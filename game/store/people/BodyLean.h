#pragma once

#include "engine/motion/Steps.h"
#include "engine/scene/Component.h"

namespace game {

// Gives a figure weight. It stands below whoever walks, turns a moment later than he does, bends forward when
// he sets off, into his turns, and back when he stops.
class BodyLean : public engine::Component {
 public:
  float Most = 13;          // degrees
  float TurnTime = 0.055f;  // seconds that it lags behind a turn

  static auto Fields() { return engine::Fields<&BodyLean::Most, &BodyLean::TurnTime>(); }

  void OnEnabled() override;
  void OnLateUpdate() override;

 private:
  void FollowPace(float seconds);

  glm::vec2 position_{0};  // of whom it belongs to, on the ground
  glm::vec2 pace_{0};      // units a second
  glm::vec2 usual_{0};     // the pace that the body is used to
  // In degrees, towards the world's x and z.
  engine::Spring<glm::vec2> lean_{.frequency = 2.4f, .damping = 0.64f};
  float turn_ = 0;  // where it looks, in degrees
  double lastUpdate_ = 0;
};

}  // namespace game
