#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/walk/Terrain.h"

namespace engine {

// One square of the walk mesh.
struct MeshTile {
  static constexpr float kCell = 0.2f;  // the mesh's precision
  static constexpr int kCells = 80;     // along a side
  static constexpr float kSize = kCells * kCell;
  static constexpr int kBorder =
      4;  // cells of its neighbours that a tile looks at, to fit together with them
  // How far the middle of a walker keeps from whatever stands in the way.
  static constexpr float kClearance = 0.6f;
  // What is left of that where the mesh cuts a corner.
  static constexpr float kLeastClearance = 0.3f;
  // How the mesh marks what people rather walk around.
  static constexpr uint8_t kDetour = 1;

  int x;
  int z;

  struct Free {
    void operator()(uint8_t* data) const;
  };
  struct Data {
    std::unique_ptr<uint8_t, Free> bytes;  // none where there is nothing to walk on
    int size = 0;
    Data Copy() const;
  };

  // What the tile is made from: the terrain there as it stands. Another thread may so go on with it.
  struct Piece {
    TerrainKind kind;
    Footprint footprint;
    std::vector<glm::vec2> outline;  // of a ground
    bool operator==(const Piece&) const = default;
  };
  std::vector<Piece> Collect() const;
  Data Build(const std::vector<Piece>& terrain) const;
};

}  // namespace engine
