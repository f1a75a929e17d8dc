/*
 * Searches the mesh twice for each question, keeps the shorter route, and reads from it either the
 * next corner or the length. Where one of the two places has no counterpart on the mesh, both
 * answers fall back to the straight line.
 */
#include "engine/walk/NextCorner.h"

#include <array>
#include <optional>

#include "engine/walk/Footprint.h"
#include "engine/walk/Route.h"

namespace engine {

namespace {

// The shorter one of two searches, which both estimate. None when there is no mesh.
std::optional<Route> FindRoute(const glm::vec3& from, const glm::vec3& to) {
  const auto start = WalkMesh::Nearest(from);
  const auto goal = WalkMesh::Nearest(to);
  if (!start || !goal) return {};
  Route quick;
  quick.Stand(start);
  Route careful = quick;
  quick.Find(goal);
  // A route that stops short of the goal could win by being shorter, so the careful one counts
  // only when it gets there.
  const bool isWhole = careful.FindCarefully(goal) == PathStatus::Complete;
  return isWhole && careful.Length() < quick.Length() ? careful : quick;
}

}  // namespace

glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& to) {
  constexpr float kPassed = 0.3f;
  const auto route = FindRoute(from, to);
  if (!route || route->IsStraightTo(route->End())) return to;
  std::array<glm::vec3, 4> corners;
  const size_t count = route->FindCorners(corners);
  // The last corner is left out: it is the route's end on the mesh, for which `to` itself is
  // returned.
  for (size_t i = 0; i + 1 < count; ++i) {
    if (DistanceOnGround(corners[i], from) > kPassed) return corners[i];
  }
  return to;
}

float WalkingDistance(const glm::vec3& from, const glm::vec3& to) {
  const auto route = FindRoute(from, to);
  return route ? route->Length() + DistanceOnGround(route->End(), to) : DistanceOnGround(from, to);
}

}  // namespace engine
