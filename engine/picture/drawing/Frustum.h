#pragma once

#include <array>
#include <glm/mat4x4.hpp>

#include "engine/picture/Visual.h"

namespace engine {

// The space that a camera sees.
class Frustum {
 public:
  explicit Frustum(const glm::mat4& viewAndProjection) {
    const glm::mat4 rows = glm::transpose(viewAndProjection);
    for (int axis = 0; axis < 3; ++axis) {
      planes_[static_cast<size_t>(axis) * 2] = rows[3] + rows[axis];
      planes_[static_cast<size_t>(axis) * 2 + 1] = rows[3] - rows[axis];
    }
    for (glm::vec4& plane : planes_) plane /= glm::length(glm::vec3(plane));
  }

  bool Sees(const Visual::Sphere& sphere) const {
    for (const glm::vec4& plane : planes_) {
      if (glm::dot(plane, glm::vec4(sphere.middle, 1)) < -sphere.radius) return false;
    }
    return true;
  }

 private:
  std::array<glm::vec4, 6> planes_;
};

}  // namespace engine
