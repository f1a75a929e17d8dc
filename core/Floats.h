#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

namespace core {

class Floats {
 public:
  // From 0 to 1 and back while `t` goes from 0 to 1, gently at both ends.
  static float SinusoidalParameter(float t) { return (1 - std::cos(2 * std::numbers::pi_v<float> * t)) / 2; }
  // The `t` up to a half that gives this.
  static float InverseSinusoidalParameter(float parameter) {
    return std::acos(1 - 2 * std::clamp(parameter, 0.0f, 1.0f)) / (2 * std::numbers::pi_v<float>);
  }
  // From one number or vector to another and back.
  template <class T>
  static T SinusoidalLoop(const T& a, const T& b, float t) {
    return a + (b - a) * SinusoidalParameter(t);
  }

  // As a part of what was expected; when that was 0, what there is.
  static double ErrorPercent(double actual, double expected) {
    return std::abs(expected == 0 ? actual : (actual - expected) / expected);
  }
  static bool Relatively(double a, double b, double errorPct = 0.05) {
    return ErrorPercent(a, b) <= errorPct;
  }

  static float MakeFinite(float value, float finite) {
    if (std::isfinite(value)) return value;
    return value < 0 ? -finite : finite;
  }
};

}  // namespace core
