#include "engine/base/Angles.h"

#include <glm/trigonometric.hpp>

namespace engine {

glm::quat RotationFromAngles(const glm::vec3& degrees) {
  const glm::vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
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
