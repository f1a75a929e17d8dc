#pragma once

#include "engine/scene/SceneObject.h"

namespace game {

// How a pile that somebody carries swings: it leans back when he sets off, forward when he stops, and gives
// way when something lands on it. The higher, the more.
class StackSway {
 public:
  // A frame passes, and the carrier stands there now.
  void Step(const engine::SceneObject& carrier, float seconds);
  void Land();
  bool IsStill() const { return isStill_; }

  // Where something is that would be at `slot` by itself, in a pile that begins at `lowest`.
  glm::vec3 Bend(const glm::vec3& slot, const glm::vec3& lowest) const;

 private:
  glm::vec3 lean_{0};  // per unit of height; y is how much the pile is pressed together
  glm::vec3 speed_{0};
  glm::vec3 carrierPosition_{0};
  bool hasPosition_ = false;
  bool isStill_ = true;
};

}  // namespace game
