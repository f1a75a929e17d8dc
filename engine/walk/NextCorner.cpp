#include "engine/walk/NextCorner.h"

#include <array>
#include <optional>

#include "engine/walk/Footprint.h"
#include "engine/walk/Route.h"

namespace engine {

namespace {

// None when there is no mesh.
std::optional<Route> FindRoute(const glm::vec3& from, const glm::vec3& to) {
  const auto start = WalkMesh::Nearest(from);
  const auto goal = WalkMesh::Nearest(to);
  if (!start || !goal) return {};
  Route quick;
  quick.Stand(start);
  Route careful = quick;
  quick.Find(goal);
  const bool isWhole = careful.FindCarefully(goal) == PathStatus::Complete;
  return isWhole && careful.Length() < quick.Length() ? careful : quick;
}

}  // namespace

// The strip of polygons may go around where the way is straight, since it only estimates their length.
glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& to) {
  constexpr float kPassed = 0.3f;
  const auto route = FindRoute(from, to);
  if (!route || route->IsStraightTo(route->End())) return to;
  std::array<glm::vec3, 4> corners;
  const size_t count = route->FindCorners(corners);
  size_t next = 0;
  while (next + 1 < count && DistanceOnGround(corners[next], from) <= kPassed) ++next;
  if (next + 1 >= count) return to;
  for (size_t last = count - 1; last > next; --last) {
    if (route->IsStraightTo(corners[last])) return corners[last];
  }
  return corners[next];
}

float WalkingDistance(const glm::vec3& from, const glm::vec3& to) {
  std::array<glm::vec3, 8> corners;
  const auto route = FindRoute(from, to);
  const size_t count = route ? route->FindCorners(corners) : 0;
  float distance = 0;
  glm::vec3 place = from;
  for (size_t i = 0; i + 1 < count; ++i) {
    distance += DistanceOnGround(place, corners[i]);
    place = corners[i];
  }
  return distance + DistanceOnGround(place, to);
}

}  // namespace engine
