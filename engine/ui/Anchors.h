#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

// Where a widget is held in the one above it: a point, or a stretch that it grows and shrinks with. In parts
// of that one's width and height, from its lower left corner.
//
// Content writes Top, TopRight, Right, ..., Center; Fill for all of it; AlongTop, AlongLeft, ... for one
// side; or the numbers: "0.5 1" for a point, "0 0 1 0.5" for a stretch.
struct Anchors {
  glm::vec2 min{0.5f};
  glm::vec2 max{0.5f};

  static constexpr Anchors Fill() { return {{0, 0}, {1, 1}}; }
  bool operator==(const Anchors&) const = default;
};

template <>
struct TextForm<Anchors> {
  static std::string Write(const Anchors& anchors);
  static bool Read(std::string_view text, Anchors& anchors);
};

}  // namespace engine
