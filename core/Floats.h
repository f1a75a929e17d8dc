#pragma once

#include <algorithm>
#include <bit>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <numbers>
#include <string_view>
#include <type_traits>

namespace core {

// Real numbers, compared and rounded off with a little tolerance. What is no number goes through every
// operation that doesn't say otherwise, and is like nothing else.
class Floats {
 public:
  static constexpr float Epsilon = 1e-6f;
  static constexpr float Epsilon2 = 1e-12f;  // for squares, which need no absolute value
  static constexpr float DefaultPValue = 0.05f;
  static constexpr float Sqrt2 = std::numbers::sqrt2_v<float>;
  static constexpr float Sqrt3 = std::numbers::sqrt3_v<float>;
  static constexpr float MaxSqrt = 1.8446743e19f;  // its square is still finite
  static constexpr float Pi = std::numbers::pi_v<float>;
  static constexpr float InvPi = std::numbers::inv_pi_v<float>;
  static constexpr float PiPi = 2 * Pi;
  static constexpr float InvPiPi = InvPi / 2;
  static constexpr std::string_view RoundTripFormat = "G9";
  static constexpr std::string_view DoubleRoundTripFormat = "G17";

  // ---- ways from one value to another, which may be numbers or vectors

  // From 0 to 1 and back while `t` goes from 0 to 1, gently at both ends.
  static float SinusoidalParameter(float t) {
    return Clamp01((static_cast<float>(std::cos(double{t * PiPi})) - 1) * -0.5f);
  }
  // The `t` up to a half that gives this; no number when there is none.
  static float InverseSinusoidalParameter(float parameter) {
    return static_cast<float>(std::acos(double{1 - 2 * parameter})) * InvPiPi;
  }
  // From 0 to 1, gently at both ends.
  static constexpr float SmoothStepParameter(float t) {
    const float part = Clamp01(t);
    return part * part * (3 - 2 * part);
  }
  // There and back.
  template <class T>
  static T SinusoidalLoop(const T& a, const T& b, float t) {
    return Lerped(a, b, SinusoidalParameter(t));
  }
  template <class T>
  static constexpr T SmoothStepped(const T& from, const T& to, float t) {
    return Lerped(from, to, SmoothStepParameter(t));
  }
  // And on beyond both.
  template <class T>
  static constexpr T Lerped(const T& from, const T& to, float t) {
    return from + (to - from) * t;
  }

  // ---- comparisons

  // As a part of what was expected; when that was 0, what there is.
  template <std::floating_point T>
  static float ErrorPercent(T actual, std::type_identity_t<T> expected) {
    return std::abs(static_cast<float>(expected == 0 ? actual : (actual - expected) / expected));
  }
  template <std::floating_point T>
  static bool Relatively(T a, std::type_identity_t<T> b, float errorPct = DefaultPValue) {
    return ErrorPercent(a, b) <= errorPct;
  }
  template <std::floating_point T>
  static constexpr bool Approximately(T a, std::type_identity_t<T> b) {
    return ApproximatelyZero(a - b);
  }
  template <std::floating_point T>
  static constexpr bool Approximately(T a, std::type_identity_t<T> b, std::type_identity_t<T> epsilon) {
    return ApproximatelyZero(a - b, epsilon);
  }
  template <std::floating_point T>
  static constexpr bool ApproximatelyZero(T value) {
    return value * value < T{Epsilon2};
  }
  template <std::floating_point T>
  static constexpr bool ApproximatelyZero(T value, std::type_identity_t<T> epsilon) {
    return value * value < epsilon * epsilon;
  }

  // ---- limits

  // What is nearly 0 is 0.
  static constexpr float Squeezed(float value) { return ApproximatelyZero(value) ? 0 : value; }
  static constexpr float Squeezed(float value, float epsilon) {
    return ApproximatelyZero(value, epsilon) ? 0 : value;
  }
  static constexpr float SqueezedNoNaN(float value) { return Squeezed(NoNaN(value)); }
  // And whatever is further than 1 from it is 1, on both sides.
  static constexpr float Squeezed01(float value) { return value * value > 1 ? 1 : Squeezed(value); }
  // The bounds may come in any order.
  static constexpr float Clamp(float value, float min, float max) {
    return AtMost(AtLeast(value, std::min(min, max)), std::max(min, max));
  }
  // What is nearly 0 or 1 is just that.
  template <std::floating_point T>
  static constexpr T Clamp01(T value) {
    return value < T{Epsilon} ? 0 : value + T{Epsilon} > 1 ? 1 : value;
  }
  template <std::floating_point T>
  static constexpr T AtMost(T value, std::type_identity_t<T> most) {
    return std::min(value, most);
  }
  template <std::floating_point T>
  static constexpr T AtLeast(T value, std::type_identity_t<T> least) {
    return std::max(value, least);
  }

  // ---- parts of a number

  static float Abs(float value) { return std::abs(value); }
  // 0 for what is nearly 0, and for what is no number.
  static constexpr float Sign(float value) {
    return static_cast<float>((value > Epsilon) - (value < -Epsilon));
  }
  static constexpr float SignOrNaN(float value) { return IsNaN(value) ? value : Sign(value); }
  static constexpr float SignNoZero(float value) { return value < 0 ? -1 : 1; }
  static float Sqrt(float value) { return std::sqrt(value); }
  // Halves away from 0.
  static int Rounded(float value) { return static_cast<int>(std::lround(value)); }
  static int64_t Rounded(double value) { return std::llround(value); }

  // ---- what is no number, or too large

  static constexpr bool IsNaN(float value) { return value != value; }
  static constexpr bool IsFinite(float value) { return !IsNaN(value - value); }
  static constexpr bool IsSquarable(float value) {
    return value * value <= std::numeric_limits<float>::max();
  }
  static bool IsExtreme(float value) { return Abs(value) == std::numeric_limits<float>::max(); }
  static constexpr bool IsNegativeZero(float value) {
    return std::bit_cast<uint32_t>(value) == std::bit_cast<uint32_t>(-0.0f);
  }
  static constexpr float NoNaN(float value, float fallback = 0) { return IsNaN(value) ? fallback : value; }
  // In the place of infinity; with its sign.
  static constexpr float MakeFinite(float value, float finite) {
    if (IsFinite(value)) return value;
    return value < 0 ? -finite : finite;
  }
  static constexpr float ClampSquarable(float value) {
    return IsNaN(value) || IsSquarable(value) ? value : value < 0 ? -MaxSqrt : MaxSqrt;
  }
};

}  // namespace core
