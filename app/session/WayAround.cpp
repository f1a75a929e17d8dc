#include "app/session/WayAround.h"

#include <array>

#include "engine/walk/Route.h"

namespace app {

glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& place) {
  const engine::WalkMesh::Place start = engine::WalkMesh::Nearest(from, 1);
  const engine::WalkMesh::Place goal = engine::WalkMesh::Nearest(place, 1);
  if (!start || !goal) return place;
  engine::Route route;
  route.Stand(start);
  route.Find(goal);
  std::array<glm::vec3, 4> corners;
  const size_t count = route.FindCorners(corners);
  for (size_t i = 0; i + 1 < count; ++i) {
    const glm::vec3 way = corners[i] - from;
    if (glm::length(glm::vec2(way.x, way.z)) > 0.3f) return corners[i];
  }
  return place;
}

}  // namespace app
