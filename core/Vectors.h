#pragma once

#include <cmath>
#include <glm/trigonometric.hpp>
#include <glm/vec2.hpp>
#include <numbers>

#include "engine/base/Random.h"

namespace core {

// Directions on a plane, with angles that grow from the x axis toward the y axis.
class Vectors {
 public:
  // In degrees, from -180 to 180.
  static float NormalAngle(const glm::vec2& direction) {
    return glm::degrees(std::atan2(direction.y, direction.x));
  }
  static bool IsClockwiseOf(const glm::vec2& self, const glm::vec2& other) {
    return self.x * other.y - self.y * other.x > 0;
  }
  static glm::vec2 RandomOnUnitCircle() {
    const float angle = 2 * std::numbers::pi_v<float> * engine::Random::Shared().Value();
    return {std::cos(angle), std::sin(angle)};
  }
};

}  // namespace core
