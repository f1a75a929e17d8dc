#pragma once

#include <array>
#include <cstdint>
#include <glm/vec3.hpp>

namespace engine {

// The polygon of the walk mesh that somebody stands on, as long as it lies level. Most steps stay within it,
// and need nothing else of the mesh.
class LevelFloor {
 public:
  void StandOn(uint32_t polygon);
  // False everywhere when the polygon isn't level, or is no longer there.
  bool IsBelow(const glm::vec3& point) const;
  float Height() const { return corners_.front().y; }

 private:
  static constexpr int kMostCorners = 6;

  uint32_t polygon_ = 0;
  int meshVersion_ = -1;
  int cornerNum_ = 0;
  std::array<glm::vec3, kMostCorners> corners_;
};

}  // namespace engine
