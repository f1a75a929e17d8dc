#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

namespace engine {

// Triangles that cover a solid; they share their corners wherever the surface is smooth.
struct Surface {
  std::vector<glm::vec3> points;
  std::vector<glm::vec3> normals;
  std::vector<std::array<int, 3>> triangles;

  int Add(const glm::vec3& point, const glm::vec3& normal);
  void AddTriangle(int a, int b, int c);  // left out when it has no area
  void AddQuad(int a, int b, int c, int d);
};

// One of the few bodies that models are put together from. Its origin is the middle of what it stands on,
// that of a ball its own middle.
class Solid {
 public:
  virtual ~Solid() = default;
  // `tolerance` is how far the triangles may lie within the true surface.
  virtual Surface Cover(float tolerance) const = 0;
  // Roughly, and negative inside: enough to know what is buried and what lies in a corner.
  virtual float DistanceTo(const glm::vec3& point) const = 0;
};

using SolidPtr = std::shared_ptr<const Solid>;

SolidPtr MakeBox(const glm::vec3& size, float rounding);
SolidPtr MakeBall(const glm::vec3& radius);
// Upright; with another radius on top it is a cone.
SolidPtr MakeCylinder(float radius, float top, float height, float rounding);
// A line of (radius, height) from the bottom up, turned around the upright axis.
SolidPtr MakeLathe(std::vector<glm::vec2> line, bool isSmooth);
// An outline in the upright plane, `depth` thick, half of that on each side.
SolidPtr MakeSlab(std::vector<glm::vec2> outline, float depth, float rounding, bool isSmooth);
// A bent round bar through these points.
SolidPtr MakeTube(std::vector<glm::vec3> path, float radius);

}  // namespace engine
