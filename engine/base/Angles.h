#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace engine {

// Turns as people write them: degrees around x, y and z, applied around z, then x, then y, so that y is the
// heading of somebody who stands on the ground. Those read off a rotation run from 0 to 360.
glm::quat RotationFromAngles(const glm::vec3& degrees);
glm::vec3 AnglesOf(const glm::quat& rotation);

}  // namespace engine
