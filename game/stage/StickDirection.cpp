#include "game/stage/StickDirection.h"

#include "engine/scene/SceneObject.h"
#include "engine/walk/NextCorner.h"

namespace game {
namespace {

constexpr float kStickToStrength = 1.6f;

}  // namespace

float StickDirection::Strength(const glm::vec2& stick) {
  const float length = std::nearbyint(glm::length(stick) * 100) / 100;
  return std::min(length * kStickToStrength, 1.0f);
}

glm::vec3 StickDirection::Heading(const engine::SceneObject& camera, const glm::vec2& stick) {
  glm::vec3 way = camera.Rotation() * glm::vec3(stick, 0);
  way.y = 0;
  const float size = glm::length(way);
  return size > 1e-5f ? way / size : glm::vec3(0);
}

glm::vec2 StickDirection::Towards(const engine::SceneObject& camera, const glm::vec3& from,
                                  const glm::vec3& place) {
  const glm::vec3 way = engine::NextCorner(from, place) - from;
  const float distance = glm::length(glm::vec2(way.x, way.z));
  if (distance < 1e-4f) return {0, 0};
  // The way back through Heading: up on the screen is only partly away from the camera.
  const glm::vec3 right = camera.Right();
  const glm::vec3 up = camera.Up();
  const float area = right.x * up.z - right.z * up.x;
  const glm::vec2 stick = glm::vec2(way.x * up.z - way.z * up.x, way.z * right.x - way.x * right.z) / area;
  // Slower near the goal, so as not to run past it.
  const float strength = std::min(1.0f, 0.25f + distance / 3);
  return glm::normalize(stick) * strength / kStickToStrength;
}

}  // namespace game
