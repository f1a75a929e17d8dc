/*
 * Reads place, direction and scale from the object's matrix, whose columns are its axes in the
 * world.
 */
#include "engine/walk/GroundShape.h"

namespace engine {

Footprint GroundShape::GetFootprint() const {
  const glm::mat4& matrix = Owner().Matrix();
  const glm::vec3 floor(matrix * glm::vec4(Offset, 1));
  const glm::vec2 right(matrix[0].x, matrix[0].z);
  const float width = glm::length(right);
  const float depth = glm::length(glm::vec2(matrix[2].x, matrix[2].z));
  // Scaled by 2, a Width of 3 gives a half of 3. The larger scale serves for the radius, as
  // corners stay circular.
  return {.centre = OnGround(floor),
          .right = width > 0 ? right / width : glm::vec2(1, 0),
          .half = {Width / 2 * width, Depth / 2 * depth},
          .radius = Radius * std::max(width, depth),
          .bottom = floor.y,
          .top = floor.y + Height * glm::length(matrix[1])};
}

}  // namespace engine
