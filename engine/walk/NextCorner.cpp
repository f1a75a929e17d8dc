#include "engine/walk/NextCorner.h"

#include <array>
#include <span>

#include "engine/walk/Footprint.h"
#include "engine/walk/Route.h"

namespace engine {

namespace {

// None when there is no mesh; returns how many they are.
size_t FindCorners(const glm::vec3& from, const glm::vec3& to, std::span<glm::vec3> corners) {
  const auto start = WalkMesh::Nearest(from);
  const auto goal = WalkMesh::Nearest(to);
  if (!start || !goal) return 0;
  Route route;
  route.Stand(start);
  route.Find(goal);
  return route.FindCorners(corners);
}

}  // namespace

glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& to) {
  constexpr float kPassed = 0.3f;
  std::array<glm::vec3, 4> corners;
  const size_t count = FindCorners(from, to, corners);
  for (size_t i = 0; i + 1 < count; ++i) {
    if (DistanceOnGround(corners[i], from) > kPassed) return corners[i];
  }
  return to;
}

float WalkingDistance(const glm::vec3& from, const glm::vec3& to) {
  std::array<glm::vec3, 8> corners;
  const size_t count = FindCorners(from, to, corners);
  float distance = 0;
  glm::vec3 place = from;
  for (size_t i = 0; i + 1 < count; ++i) {
    distance += DistanceOnGround(place, corners[i]);
    place = corners[i];
  }
  return distance + DistanceOnGround(place, to);
}

}  // namespace engine
