#pragma once

#include "engine/walk/Terrain.h"

namespace engine {

// Nobody gets through it.
class Wall : public TerrainPart {
 public:
  TerrainKind GetKind() const override { return TerrainKind::Wall; }
};

// Something that those who find their own way walk around: a parked car, a building that has grown. Only the
// player's mover takes no notice of it.
class Obstacle : public TerrainPart {
 public:
  TerrainKind GetKind() const override { return TerrainKind::Obstacle; }
};

// What those who find their own way rather walk around: a bed of plants.
class Detour : public TerrainPart {
 public:
  TerrainKind GetKind() const override { return TerrainKind::Detour; }
};

}  // namespace engine
