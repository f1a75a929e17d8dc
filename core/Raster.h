#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <vector>

namespace core {

// Lines and circles as the points of a grid, each beside the one before it. Only a line that runs exactly
// along a diagonal goes from corner to corner.
class Raster {
 public:
  using Points = std::vector<glm::ivec2>;

  // The same points, in the other order, from b to a. Without a length there are none.
  static Points Line(const glm::ivec2& a, const glm::ivec2& b);
  // The radius is rounded, up from 0.65 on; a circle of radius 0 has no points.
  static Points Circle(const glm::ivec2& center, float radius);
  // Its four sides; each corner stands there twice.
  static Points Quad(const std::array<glm::ivec2, 4>& corners);
};

}  // namespace core
