/*
 * Keeps up to two tiles for each place and hands out copies, so that the kept ones stay intact.
 */
#include "engine/walk/KnownTiles.h"

#include <algorithm>

namespace engine {

MeshTile::Data KnownTiles::Build(const MeshTile& tile, std::vector<MeshTile::Piece> terrain) {
  constexpr size_t kMost = 2;
  std::vector<Known>& known = tiles_[{tile.x, tile.z}];
  const auto same = std::ranges::find(known, terrain, &Known::terrain);
  if (same != known.end()) {
    // Moves the match to the end, so that the front is always the one unused for longest.
    std::rotate(same, same + 1, known.end());
  } else {
    if (known.size() == kMost) known.erase(known.begin());
    MeshTile::Data data = tile.Build(terrain);
    known.push_back({std::move(terrain), std::move(data)});
  }
  return known.back().data.Copy();
}

}  // namespace engine
