#pragma once

#include <cstdint>
#include <glm/glm.hpp>

class dtNavMeshQuery;
class dtQueryFilter;

namespace engine {

// Where one can walk: made from every `Ground`, `Wall` and `Obstacle` there is, and kept up with them as they
// come, go and move. What a whole new scene brings is made within some frames, since a frame would not have
// the time for it.
class WalkMesh {
 public:
  // A place on the mesh; false when there is none.
  struct Place {
    uint32_t polygon = 0;
    glm::vec3 position{0};
    explicit operator bool() const { return polygon != 0; }
  };

  // The place nearest to the point, up to `reach` away along x or z.
  static Place Nearest(const glm::vec3& point, float reach = 8);
  // Grows with every change of the mesh. Polygons read before may then be gone.
  static int Version();
  // False while parts of a new scene are still to come: ways may end at their edges.
  static bool IsWhole();

  // For routes, which know the library behind the mesh.
  static dtNavMeshQuery& Query();
  static const dtQueryFilter& Filter();
};

}  // namespace engine
