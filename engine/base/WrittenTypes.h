#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/base/Color.h"
#include "engine/base/Curve.h"
#include "engine/base/Type.h"

// The text forms of small values, for fields of these types in content and saved records.

namespace engine {

template <class T>
struct WrittenForm {
  static std::string Write(const T& value);
  static bool Read(std::string_view text, T& value);
};

// "1 2.5 -3"
template <>
struct TextForm<glm::vec2> : WrittenForm<glm::vec2> {};
template <>
struct TextForm<glm::vec3> : WrittenForm<glm::vec3> {};
template <>
struct TextForm<glm::vec4> : WrittenForm<glm::vec4> {};
template <>
struct TextForm<glm::ivec2> : WrittenForm<glm::ivec2> {};
// Degrees about x, y and z: "0 90 0"
template <>
struct TextForm<glm::quat> : WrittenForm<glm::quat> {};
// "#FF8800" or "#FF880080"
template <>
struct TextForm<Color> : WrittenForm<Color> {};
// Position and value of each key, with the tangents on both sides where they are given: "0:0 0.5:1.2 1:1/2/0"
template <>
struct TextForm<Curve> : WrittenForm<Curve> {};

}  // namespace engine
