#pragma once

#include <algorithm>
#include <cmath>
#include <glm/vec3.hpp>
#include <numbers>

namespace game {

// Ways from one value to another that don't begin or end with a jerk. The eased time is held between 0 and 1,
// not the time itself: past the end some of them come back. Nothing in the game uses it yet.
struct ExtendedLerp {
  static glm::vec3 EaseOut(const glm::vec3& start, const glm::vec3& end, float t) {
    return Between(start, end, std::sin(t * kQuarterTurn));
  }
  static glm::vec3 EaseIn(const glm::vec3& start, const glm::vec3& end, float t) {
    return Between(start, end, 1 - std::cos(t * kQuarterTurn));
  }
  template <typename Value>
  static Value Smoothstep(const Value& start, const Value& end, float t) {
    return Between(start, end, t * t * (3 - 2 * t));
  }
  template <typename Value>
  static Value Smootherstep(const Value& start, const Value& end, float t) {
    return Between(start, end, t * t * t * ((6 * t - 15) * t + 10));
  }

 private:
  static constexpr float kQuarterTurn = std::numbers::pi_v<float> / 2;

  template <typename Value>
  static Value Between(const Value& start, const Value& end, float eased) {
    return start + (end - start) * std::clamp(eased, 0.0f, 1.0f);
  }
};

}  // namespace game
