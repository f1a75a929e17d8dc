#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/walk/LevelFloor.h"
#include "engine/walk/WalkMesh.h"

namespace engine {

enum class PathStatus { Complete, Partial, Invalid };

// One walker's way through the mesh: a strip of polygons from where it stands to where it goes. The strip
// follows the walker when others push it aside.
class Route {
 public:
  // Stands there, with nowhere to go.
  void Stand(const WalkMesh::Place& place);
  // Finds the way to `goal`, or to the reachable place nearest to it.
  PathStatus Find(const WalkMesh::Place& goal);
  // Mostly finds a shorter one, where the other takes the wrong side of a counter; but not always.
  PathStatus FindCarefully(const WalkMesh::Place& goal);
  float Length() const;

  // False once a change of the mesh has taken a part of it away.
  bool IsWhole() const;
  const glm::vec3& Start() const { return start_; }
  const glm::vec3& End() const { return end_; }
  // As far towards `point` as the mesh goes.
  void Move(const glm::vec3& point);
  // The next corners on the way, the end last; returns how many they are, at most as many as fit.
  size_t FindCorners(std::span<glm::vec3> corners) const;
  // Nothing lies in between, not even what one would rather go around.
  bool IsStraightTo(const glm::vec3& point) const;

  struct Ahead {
    glm::vec3 corner;  // the next one
    float toEnd;       // along the way; infinite while there are many corners to come
  };
  Ahead LookAhead();

 private:
  static constexpr int kMostPolygons = 512;
  struct Strip {
    std::array<uint32_t, kMostPolygons> polygons;
    int num = 0;
  };
  PathStatus Follow(const Strip& strip, const WalkMesh::Place& goal);

  // The line that the walker is on, to the next corner. While it keeps to it, the corners stay the same.
  struct Line {
    glm::vec3 from;
    glm::vec3 corner;
    float rest;  // from there to the end
  };

  // How far one gets at once, over which polygons.
  struct Step {
    glm::vec3 reached;
    std::array<uint32_t, 16> passed;
    int passedNum = 0;
  };

  Step Slide(const glm::vec3& point) const;
  void Join(std::span<const uint32_t> passed);
  bool IsOn(const Line& line) const;
  Line FindLine() const;

  glm::vec3 start_{0};
  glm::vec3 end_{0};
  std::vector<uint32_t> polygons_;  // the first is the one it stands on
  LevelFloor floor_;
  std::optional<Line> line_;  // none before the first look ahead
};

}  // namespace engine
