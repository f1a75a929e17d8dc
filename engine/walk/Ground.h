#pragma once

#include "engine/walk/Terrain.h"

namespace engine {

// A stretch to walk on: a box, a circle, or a polygon when it has Corners. Stretches that touch are one
// ground. Walkers keep their middle on it.
class Ground : public TerrainPart {
 public:
  std::vector<glm::vec2> Corners;  // x and z in the object's own space, in order

  static auto Fields() { return GroundShape::Fields() + engine::Fields<&Ground::Corners>(); }

  TerrainKind GetKind() const override { return TerrainKind::Ground; }
  Footprint GetFootprint() const override;
  // The corners as they lie in the world; round sides come in short pieces.
  std::vector<glm::vec2> Outline() const;
};

}  // namespace engine
