#include "core/Raster.h"

#include <cmath>
#include <glm/common.hpp>

namespace core {

Raster::Points Raster::Line(const glm::ivec2& a, const glm::ivec2& b) {
  if (a == b) return {};
  const glm::ivec2 distance = glm::abs(b - a);
  const glm::ivec2 step(b.x >= a.x ? 1 : -1, b.y >= a.y ? 1 : -1);
  Points points{a};
  if (distance.x == distance.y) {
    while (points.back() != b) points.push_back(points.back() + step);
    return points;
  }
  int error = distance.x - distance.y;
  // When both ways are as good, the line back has to take the other one.
  const bool takesXWhenEven = (distance.x != 0 ? step.x : step.y) > 0;
  while (points.back() != b) {
    const bool alongX = error > 0 || (error == 0 && takesXWhenEven);
    error += alongX ? -2 * distance.y : 2 * distance.x;
    points.push_back(points.back() + (alongX ? glm::ivec2(step.x, 0) : glm::ivec2(0, step.y)));
  }
  return points;
}

// Eighth by eighth, each from an axis to the diagonal.
Raster::Points Raster::Circle(const glm::ivec2& center, float radius) {
  struct Eighth {
    glm::ivec2 along, across;
  };
  constexpr Eighth kEighths[] = {
      {{1, 0}, {0, 1}},   {{0, 1}, {1, 0}},   {{0, 1}, {-1, 0}}, {{-1, 0}, {0, 1}},
      {{-1, 0}, {0, -1}}, {{0, -1}, {-1, 0}}, {{0, -1}, {1, 0}}, {{1, 0}, {0, -1}},
  };
  const int size = static_cast<int>(std::abs(radius) + 0.35f);
  Points points;
  for (int i = 0; i < 8 && size > 0; ++i) {
    // In turns one has the point on the axis, and the next one that on the diagonal.
    const bool hasAxis = i % 2 == 1;
    glm::ivec2 at(size, 0);
    for (int error = -size; at.x > at.y || (at.x == at.y && !hasAxis);) {
      if (at.y > 0 || hasAxis)
        points.push_back(center + kEighths[i].along * at.x + kEighths[i].across * at.y);
      if (error < 0) {
        error += 3 + 2 * at.y;
        ++at.y;
      } else {
        error += 3 - 2 * at.x;
        --at.x;
      }
    }
  }
  return points;
}

Raster::Points Raster::Quad(const std::array<glm::ivec2, 4>& corners) {
  Points points;
  for (size_t i = 0; i < corners.size(); ++i) {
    const Points side = Line(corners[i], corners[(i + 1) % corners.size()]);
    points.insert(points.end(), side.begin(), side.end());
  }
  return points;
}

}  // namespace core
