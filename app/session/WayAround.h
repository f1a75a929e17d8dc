#pragma once

#include <glm/glm.hpp>

namespace app {

// Where to go next on the way to a place, around what stands in between.
glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& place);

}  // namespace app
