#include "engine/base/Angles.h"

#include <glm/trigonometric.hpp>

namespace engine {

// Most turns are around one axis only, and sines are dear.
glm::quat RotationFromAngles(const glm::vec3& degrees) {
  glm::quat rotation(1, 0, 0, 0);
  for (const int axis : {1, 0, 2}) {
    if (degrees[axis] == 0) continue;
    glm::vec3 along(0);
    along[axis] = 1;
    rotation = rotation * glm::angleAxis(glm::radians(degrees[axis]), along);
  }
  return rotation;
}

glm::vec3 AnglesOf(const glm::quat& q) {
  const auto positive = [](float radians) {
    const float degrees = glm::degrees(radians);
    return degrees < -1e-4f ? degrees + 360 : std::max(degrees, 0.0f);
  };
  const float sine = glm::clamp(2 * (q.w * q.x - q.y * q.z), -1.0f, 1.0f);
  // Looking straight up or down, turning and rolling are the same: call it turning.
  if (std::abs(sine) > 0.9999f) {
    return {positive(std::asin(sine)), positive(2 * std::atan2(q.y, q.w)), 0};
  }
  return {positive(std::asin(sine)),
          positive(std::atan2(2 * (q.x * q.z + q.w * q.y), 1 - 2 * (q.x * q.x + q.y * q.y))),
          positive(std::atan2(2 * (q.x * q.y + q.w * q.z), 1 - 2 * (q.x * q.x + q.z * q.z)))};
}

}  // namespace engine
