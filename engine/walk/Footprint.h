#pragma once

#include <glm/glm.hpp>

namespace engine {

// A stretch of ground with its sides along x and z.
struct GroundBox {
  glm::vec2 from{0};
  glm::vec2 to{0};

  bool Touches(const GroundBox& other) const {
    return from.x <= other.to.x && other.from.x <= to.x && from.y <= other.to.y && other.from.y <= to.y;
  }
  bool Has(const glm::vec2& point) const {
    return point.x >= from.x && point.x <= to.x && point.y >= from.y && point.y <= to.y;
  }
  GroundBox Widened(float by) const { return {from - by, to + by}; }
};

inline glm::vec2 OnGround(const glm::vec3& point) {
  return {point.x, point.z};
}
inline float DistanceOnGround(const glm::vec3& a, const glm::vec3& b) {
  return glm::distance(OnGround(a), OnGround(b));
}

// What something covers of the ground: a box whose corners are round by `radius`. Circles and capsules are
// such boxes too, so that everybody measures in one way.
struct Footprint {
  glm::vec2 centre{0};
  glm::vec2 right{1, 0};  // the direction of the box's own x axis
  glm::vec2 half{0};      // half its sides, without the rounding
  float radius = 0;
  float bottom = 0;
  float top = 0;

  glm::vec2 ToWorld(const glm::vec2& local) const { return centre + local.x * right + local.y * Forward(); }
  glm::vec2 Forward() const { return {-right.y, right.x}; }

  struct Gap {
    float distance;    // below zero inside
    glm::vec2 normal;  // away from the footprint, the shortest way out
  };
  Gap Measure(const glm::vec2& point) const;
  GroundBox Bounds() const;

  bool operator==(const Footprint&) const = default;
};

}  // namespace engine
