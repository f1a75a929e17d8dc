#include "app/session/Ways.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "engine/walk/Footprint.h"
#include "engine/walk/Route.h"

namespace app {
namespace {

using engine::WalkMesh;

// None where nobody gets nearer to the goal than `near`.
std::optional<engine::Route> FindRoute(const glm::vec3& from, const glm::vec3& to, float near) {
  const WalkMesh::Place start = WalkMesh::Nearest(from);
  const WalkMesh::Place goal = WalkMesh::Nearest(to, near);
  if (!start || !goal) return {};
  engine::Route route;
  route.Stand(start);
  if (route.Find(goal) != engine::PathStatus::Complete) return {};
  return route;
}

}  // namespace

bool CanWalk(const glm::vec3& from, const glm::vec3& to) {
  constexpr float kNear = 0.9f;
  return FindRoute(from, to, kNear).has_value();
}

bool CanStandAt(const glm::vec3& place) {
  constexpr float kNear = 0.3f;
  return static_cast<bool>(WalkMesh::Nearest(place, kNear));
}

std::vector<glm::vec2> FindWay(const glm::vec2& from, const glm::vec2& to) {
  constexpr float kNear = 3;
  constexpr size_t kMostCorners = 64;
  const auto route = FindRoute({from.x, 0, from.y}, {to.x, 0, to.y}, kNear);
  if (!route) return {};
  std::vector<glm::vec3> corners(kMostCorners);
  corners.resize(route->FindCorners(corners));
  std::vector<glm::vec2> way{engine::OnGround(route->Start())};
  std::ranges::transform(corners, std::back_inserter(way), &engine::OnGround);
  return way;
}

float DistanceBetween(const glm::vec2& place, const std::vector<glm::vec2>& way) {
  float least = std::numeric_limits<float>::max();
  for (size_t i = 1; i < way.size(); ++i) {
    const glm::vec2 line = way[i] - way[i - 1];
    const float length = glm::length(line);
    if (length == 0) continue;
    const engine::Footprint stretch{
        .centre = (way[i] + way[i - 1]) * 0.5f, .right = line / length, .half = {length / 2, 0}};
    least = std::min(least, stretch.Measure(place).distance);
  }
  return least;
}

}  // namespace app
