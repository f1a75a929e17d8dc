#include "engine/walk/NextCorner.h"

#include <array>

#include "engine/walk/Route.h"

namespace engine {

glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& to) {
  constexpr float kPassed = 0.3f;
  Route route;
  const auto start = WalkMesh::Nearest(from);
  const auto goal = WalkMesh::Nearest(to);
  if (!start || !goal) return to;
  route.Stand(start);
  route.Find(goal);
  std::array<glm::vec3, 4> corners;
  const size_t count = route.FindCorners(corners);
  for (size_t i = 0; i + 1 < count; ++i) {
    if (glm::distance(glm::vec2(corners[i].x, corners[i].z), glm::vec2(from.x, from.z)) > kPassed) {
      return corners[i];
    }
  }
  return to;
}

}  // namespace engine
