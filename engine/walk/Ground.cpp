/*
 * Gives a stretch of ground its exact outline for filling the mesh, and a footprint that encloses
 * it for quick tests. With Corners both follow the polygon; without them they come from the
 * measures of GroundShape.
 */
#include "engine/walk/Ground.h"

#include <numbers>

namespace engine {
namespace {

const Registered<Ground> registeredGround;

}  // namespace

std::vector<glm::vec2> Ground::Outline() const {
  std::vector<glm::vec2> outline;
  if (!Corners.empty()) {
    for (const glm::vec2& corner : Corners) {
      outline.push_back(OnGround(Owner().ToWorld(Offset + glm::vec3(corner.x, 0, corner.y))));
    }
    return outline;
  }
  constexpr int kPieces = 6;  // in each round corner
  const Footprint footprint = GroundShape::GetFootprint();
  for (int corner = 0; corner < 4; ++corner) {
    // Corners go round from {1, 1} by way of {-1, 1}, so that each arc starts at the angle where
    // the last one ended.
    const glm::vec2 middle =
        footprint.half * glm::vec2(corner == 0 || corner == 3 ? 1 : -1, corner < 2 ? 1 : -1);
    // Both ends count, which makes 28 points; the straight sides lie between the arcs.
    for (int i = 0; i <= kPieces; ++i) {
      const float angle = (corner + static_cast<float>(i) / kPieces) * std::numbers::pi_v<float> / 2;
      const glm::vec2 local = middle + footprint.radius * glm::vec2(std::cos(angle), std::sin(angle));
      outline.push_back(footprint.ToWorld(local));
    }
  }
  return outline;
}

Footprint Ground::GetFootprint() const {
  Footprint footprint = GroundShape::GetFootprint();
  if (Corners.empty()) return footprint;
  // Bottom and top stay those of the shape; only the extent on the ground is replaced.
  GroundBox bounds{glm::vec2(INFINITY), glm::vec2(-INFINITY)};
  for (const glm::vec2& corner : Outline()) {
    bounds.from = glm::min(bounds.from, corner);
    bounds.to = glm::max(bounds.to, corner);
  }
  footprint.centre = (bounds.from + bounds.to) / 2.0f;
  footprint.right = {1, 0};
  footprint.half = (bounds.to - bounds.from) / 2.0f;
  footprint.radius = 0;
  return footprint;
}

}  // namespace engine
