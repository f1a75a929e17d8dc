/*
 * Works in the box's own axes, where the rounding is a mere subtraction of the radius, and turns
 * the results back into the world.
 */
#include "engine/walk/Footprint.h"

namespace engine {

Footprint::Gap Footprint::Measure(const glm::vec2& point) const {
  const glm::vec2 forward = Forward();
  const glm::vec2 offset = point - centre;
  const glm::vec2 local(glm::dot(offset, right), glm::dot(offset, forward));
  const glm::vec2 side(local.x < 0 ? -1 : 1, local.y < 0 ? -1 : 1);
  const glm::vec2 beyond = glm::abs(local) - half;
  const glm::vec2 outside = glm::max(beyond, glm::vec2(0));
  const float length = glm::length(outside);
  // With half {1, 1}, radius 0.5 and local {4, 5}, outside is {3, 4} and the distance 4.5.
  if (length > 1e-6f) {
    const glm::vec2 way = outside * side / length;
    return {length - radius, way.x * right + way.y * forward};
  }
  // Within the unrounded box the nearest side is the shortest way out.
  return beyond.x > beyond.y ? Gap{beyond.x - radius, side.x * right}
                             : Gap{beyond.y - radius, side.y * forward};
}

GroundBox Footprint::Bounds() const {
  const glm::vec2 forward = Forward();
  const glm::vec2 reach = glm::abs(right) * half.x + glm::abs(forward) * half.y + radius;
  return {centre - reach, centre + reach};
}

}  // namespace engine
