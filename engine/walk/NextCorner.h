#pragma once

#include <glm/vec3.hpp>

namespace engine {

// Where somebody who steers by hand has to head for first, to get from one place to another around all that
// stands between them.
glm::vec3 NextCorner(const glm::vec3& from, const glm::vec3& to);
// How far it is that way; around many corners at least that far.
float WalkingDistance(const glm::vec3& from, const glm::vec3& to);

}  // namespace engine
