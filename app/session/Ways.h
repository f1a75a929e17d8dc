#pragma once

#include <glm/glm.hpp>
#include <vector>

namespace app {

// How people get through a store.
bool CanWalk(const glm::vec3& from, const glm::vec3& to);
// Not in a wall, nor so near that a player is too wide.
bool CanStandAt(const glm::vec3& place);
// All corners of the way, with where it begins and where it ends, both on the ground; none where there is no
// way. What it leads to may lie in a wall, as the middle of a field does.
std::vector<glm::vec2> FindWay(const glm::vec2& from, const glm::vec2& to);
float DistanceBetween(const glm::vec2& place, const std::vector<glm::vec2>& way);

}  // namespace app
