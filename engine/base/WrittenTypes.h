#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <span>

#include "engine/base/Color.h"
#include "engine/base/Curve.h"
#include "engine/base/Type.h"
#include "engine/base/Value.h"

// How small values are written, for fields of these types in content and saved records.

namespace engine {

namespace detail {
std::string WriteNumbers(std::span<const float> numbers);
std::string WriteNumbers(std::span<const int> numbers);
// False unless there are exactly as many numbers as there is room for; then nothing has changed.
bool ReadNumbers(std::string_view text, std::span<float> numbers);
bool ReadNumbers(std::string_view text, std::span<int> numbers);

Value NameNumbers(std::span<const float> numbers);
Value NameNumbers(std::span<const int> numbers);
// Takes those that are named, or all from a text; false leaves them as they were.
bool FindNumbers(const Value& from, std::span<float> numbers);
bool FindNumbers(const Value& from, std::span<int> numbers);
}  // namespace detail

// "1 2.5 -3"
template <int N, class T, glm::qualifier Q>
struct TextForm<glm::vec<N, T, Q>> {
  static std::string Write(const glm::vec<N, T, Q>& value) {
    return detail::WriteNumbers(std::span<const T>(&value.x, N));
  }
  static bool Read(std::string_view text, glm::vec<N, T, Q>& value) {
    return detail::ReadNumbers(text, std::span<T>(&value.x, N));
  }
};

// {"x":1,"y":2.5,"z":-3}
template <int N, class T, glm::qualifier Q>
struct JsonForm<glm::vec<N, T, Q>> {
  static Value Write(const glm::vec<N, T, Q>& value) {
    return detail::NameNumbers(std::span<const T>(&value.x, N));
  }
  static bool Read(const Value& from, glm::vec<N, T, Q>& value) {
    return detail::FindNumbers(from, std::span<T>(&value.x, N));
  }
};

// Degrees around x, y and z, see Angles.h: "0 90 0"
template <>
struct TextForm<glm::quat> {
  static std::string Write(const glm::quat& value);
  static bool Read(std::string_view text, glm::quat& value);
};

// "#FF8800" or "#FF880080"
template <>
struct TextForm<Color> {
  static std::string Write(const Color& value) { return value.ToText(); }
  static bool Read(std::string_view text, Color& value);
};

// Position and value of each key, with both tangents where they don't follow the neighbours:
// "0:0 0.5:1.2 1:1/2/0"
template <>
struct TextForm<Curve> {
  static std::string Write(const Curve& value);
  static bool Read(std::string_view text, Curve& value);
};

// In steps of 100 ns: 15000000
template <>
struct JsonForm<TimeSpan> {
  static Value Write(TimeSpan value) { return value.Ticks(); }
  static bool Read(const Value& from, TimeSpan& value);
};

}  // namespace engine
