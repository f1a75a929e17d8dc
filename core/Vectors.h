#pragma once

#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "core/Floats.h"
#include "engine/base/Random.h"

namespace core {

// Directions on a plane, with angles that grow from the x axis toward the y axis.
class Vectors {
 public:
  static constexpr glm::vec4 ToVec4(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
  // Turned around the z axis.
  static glm::quat Quat2D(float angleDeg) {
    const float half = angleDeg * 0.5f * kRadians;
    return {Floats::Squeezed(std::cos(half)), 0, 0, Floats::Squeezed(std::sin(half))};
  }

  static bool Approximately(const glm::vec2& self, const glm::vec2& other, float epsilon = Floats::Epsilon) {
    return Floats::Approximately(self.x, other.x, epsilon) && Floats::Approximately(self.y, other.y, epsilon);
  }
  static bool ApproximatelyZero(const glm::vec2& self) { return Approximately(self, glm::vec2(0)); }
  static constexpr float Determinant(const glm::vec2& lhs, const glm::vec2& rhs) {
    return lhs.x * rhs.y - lhs.y * rhs.x;
  }
  static constexpr bool IsClockwiseOf(const glm::vec2& self, const glm::vec2& other) {
    return Determinant(self, other) > 0;
  }

  // Of a direction of length 1; up to half a turn, negative below the x axis.
  static float NormalAngleRadians(const glm::vec2& self) {
    const auto angle = static_cast<float>(std::acos(double{self.x}));
    return self.y < 0 ? -angle : angle;
  }
  static float NormalAngle(const glm::vec2& self) { return NormalAngleRadians(self) * kDegrees; }
  static glm::vec2 RandomOnUnitCircle() {
    const float angle = engine::Random::Shared().Value() * Floats::PiPi;
    return {std::cos(angle), std::sin(angle)};
  }

  static glm::vec2 RotatedRadians(const glm::vec2& self, float radians) {
    const double cosine = std::cos(double{radians});
    const double sine = std::sin(double{radians});
    return {self.x * cosine - self.y * sine, self.y * cosine + self.x * sine};
  }
  static glm::vec2 Rotated(const glm::vec2& self, float degrees) {
    return RotatedRadians(self, degrees * kRadians);
  }
  static void RotateRadians(glm::vec2& self, float radians) { self = RotatedRadians(self, radians); }
  static void Rotate(glm::vec2& self, float degrees) { self = Rotated(self, degrees); }

  // There and back.
  static glm::vec2 SinusoidalLoop(const glm::vec2& a, const glm::vec2& b, float t) {
    return Floats::SinusoidalLoop(a, b, t);
  }
  // Only there.
  static glm::vec2 SmoothStepLoop(const glm::vec2& a, const glm::vec2& b, float t) {
    return Floats::SmoothStepped(a, b, t);
  }

 private:
  static constexpr float kRadians = Floats::Pi / 180;  // in a degree
  static constexpr float kDegrees = 57.29578f;         // in a radian
};

}  // namespace core
