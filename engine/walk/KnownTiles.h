#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/walk/MeshTile.h"

namespace engine {

// Builds tiles, and remembers the last ones of each place: a car that comes and goes changes the terrain to
// and fro.
class KnownTiles {
 public:
  MeshTile::Data Build(const MeshTile& tile, std::vector<MeshTile::Piece> terrain);

 private:
  struct Known {
    std::vector<MeshTile::Piece> terrain;
    MeshTile::Data data;
  };

  std::map<std::pair<int, int>, std::vector<Known>> tiles_;  // the latest last
};

}  // namespace engine
