#pragma once

#include <vector>

#include "engine/base/PerRun.h"
#include "engine/walk/GroundGrid.h"
#include "engine/walk/KnownFootprint.h"

namespace engine {

enum class TerrainKind : uint8_t {
  Ground,    // to walk on
  Wall,      // stops everybody
  Obstacle,  // stops those who find their own way
  Detour,    // stops nobody, but who finds his own way goes around it if that isn't far
};

// A component that the walk mesh is made of.
class TerrainPart : public GroundShape {
 public:
  virtual TerrainKind GetKind() const = 0;

  void OnEnabled() override;
  void OnDisabled() override;
};

// Where all parts of the terrain are just now.
class Terrain {
 public:
  struct Part {
    const TerrainPart* component;
    TerrainKind kind;
    KnownFootprint footprint;
    // Where it last stood still for a frame, which is what the walk mesh knows of: whatever moves or grows
    // would otherwise have the mesh made anew all the time.
    Footprint settled;
    bool isMoving = false;
  };

  static bool IsBlock(TerrainKind kind);
  static const std::vector<Part>& Parts() { return Now().parts; }
  // Every stretch of ground where a part has come, gone or settled since the last call.
  static std::vector<GroundBox> TakeChanges() { return std::exchange(Now().changes, {}); }

  // Walls and obstacles that begin within kReach of the point, and maybe some more.
  static constexpr float kReach = 3;
  template <class Visitor>
  static void VisitBlocks(const glm::vec2& point, const Visitor& visit) {
    const State& state = Now();
    state.blocks.Visit(point, [&](int index) { visit(state.parts[index]); });
  }

 private:
  friend class TerrainPart;

  struct State {
    std::vector<Part> parts;
    std::vector<GroundBox> changes;
    GroundGrid blocks{kReach};
    bool hasOldBlocks = false;
    int64_t frame = -1;
  };

  static State& Now();
  static void FollowParts(State& state);
  static void SortBlocks(State& state);
  static PerRun<State> state;
};

}  // namespace engine
