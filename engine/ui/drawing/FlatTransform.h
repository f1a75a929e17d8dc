/*
 * Plane geometry for drawing: rectangles, and maps that carry points from one space into another.
 * Add in the painter, for one, takes Around of a shape and compares it with the clip.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <glm/vec2.hpp>

namespace engine {

// An upright rectangle: x to the right, y up.
struct Region {
  glm::vec2 min{0};
  glm::vec2 max{0};

  glm::vec2 Size() const { return max - min; }
  glm::vec2 Middle() const { return (min + max) * 0.5f; }
  bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
  bool Contains(const glm::vec2& point) const {
    // The left and lower edges belong to it, the others don't, so a point between two neighbours
    // lies in one of them.
    return point.x >= min.x && point.y >= min.y && point.x < max.x && point.y < max.y;
  }
  bool Overlaps(const Region& other) const { return !Common(other).IsEmpty(); }
  Region Common(const Region& other) const {
    // Regions that lie apart give a max below the min, which IsEmpty reports and Overlaps relies
    // on.
    return {{std::max(min.x, other.min.x), std::max(min.y, other.min.y)},
            {std::min(max.x, other.max.x), std::min(max.y, other.max.y)}};
  }
  Region Grown(float all) const { return {min - all, max + all}; }
  bool operator==(const Region&) const = default;
};

// Moves, turns and stretches points of a plane.
struct FlatTransform {
  glm::vec2 x{1, 0};
  glm::vec2 y{0, 1};
  glm::vec2 origin{0};

  glm::vec2 Direction(const glm::vec2& d) const { return x * d.x + y * d.y; }
  glm::vec2 operator*(const glm::vec2& point) const { return Direction(point) + origin; }
  FlatTransform operator*(const FlatTransform& inner) const {
    // `inner` is applied first, then this one.
    return {Direction(inner.x), Direction(inner.y), *this * inner.origin};
  }
  // None of it is left when the plane has been squeezed to a line.
  glm::vec2 ToLocal(const glm::vec2& point) const {
    const float area = Stretch();
    // Infinity lies in no region, so a hit test with Contains fails as it should.
    if (area == 0) return glm::vec2(INFINITY);
    const glm::vec2 d = point - origin;
    // The inverse by determinants. With x (2, 0), y (0, 4) and origin (10, 10), the point (14, 18)
    // gives (16, 16) / 8 = (2, 2).
    return glm::vec2(d.x * y.y - d.y * y.x, d.y * x.x - d.x * x.y) / area;
  }
  // One number for both directions: stretched by 2 and 8 it is 4. A mirrored plane has a negative
  // area, hence the abs.
  float Scale() const { return std::sqrt(std::abs(Stretch())); }
  bool IsUpright() const { return x.y == 0 && y.x == 0 && x.x > 0 && y.y > 0; }
  Region Around(const Region& area) const {
    // All four, since after a turn any of them can be the outermost.
    const glm::vec2 corners[] = {*this * area.min, *this * glm::vec2(area.max.x, area.min.y),
                                 *this * area.max, *this * glm::vec2(area.min.x, area.max.y)};
    Region around{corners[0], corners[0]};
    for (const glm::vec2& corner : corners) {
      around.min = {std::min(around.min.x, corner.x), std::min(around.min.y, corner.y)};
      around.max = {std::max(around.max.x, corner.x), std::max(around.max.y, corner.y)};
    }
    return around;
  }

 private:
  float Stretch() const { return x.x * y.y - x.y * y.x; }
};

}  // namespace engine
