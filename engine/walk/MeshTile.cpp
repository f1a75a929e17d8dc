/*
 * Turns the terrain around one tile into Detour's tile data. Collect takes a snapshot of the
 * pieces that reach the tile, and Build works from that alone, so equal snapshots can share a
 * result. TileBuilder fills the grounds into a height field, marks detours and blocks on it, and
 * has Recast draw regions, contours and polygons, which Pack hands to Detour. No ground or no
 * polygons gives empty data.
 */
#include "engine/walk/MeshTile.h"

#include <DetourAlloc.h>
#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include "engine/walk/Ground.h"

namespace engine {
namespace {

constexpr float kLevel = 1.0f / 8;  // precision of heights
constexpr int kStep = 4;            // how many levels one can step up
// In levels as well: 16 of 1/8 make 2 units of free height.
constexpr int kHeadroom = 16;

constexpr int kCellsWithBorder = MeshTile::kCells + 2 * MeshTile::kBorder;

// Makes a deleter of one of Recast's free functions, as its objects must go back through them.
template <auto Free>
struct Freed {
  void operator()(auto* pointer) const { Free(pointer); }
};
using HeightField = std::unique_ptr<rcHeightfield, Freed<rcFreeHeightField>>;
using CompactField = std::unique_ptr<rcCompactHeightfield, Freed<rcFreeCompactHeightfield>>;
using Contours = std::unique_ptr<rcContourSet, Freed<rcFreeContourSet>>;
using Polygons = std::unique_ptr<rcPolyMesh, Freed<rcFreePolyMesh>>;

// Includes the border on all sides, so that terrain just beyond the edge shapes this tile as it
// does its neighbour.
GroundBox BoundsOf(const MeshTile& tile) {
  const glm::vec2 corner = glm::vec2(tile.x, tile.z) * MeshTile::kSize - MeshTile::kBorder * MeshTile::kCell;
  return {corner, corner + kCellsWithBorder * MeshTile::kCell};
}

// Holds references to the tile and the terrain, so it mustn't outlive either.
class TileBuilder {
  using Piece = MeshTile::Piece;

 public:
  TileBuilder(const MeshTile& tile, const std::vector<Piece>& terrain)
      : tile_(tile), terrain_(terrain), bounds_(BoundsOf(tile)) {}

  MeshTile::Data Build() {
    if (!LayGround()) return {};
    CompactField field(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context_, kHeadroom, kStep, *heights_, *field);
    for (const Piece& piece : terrain_) {
      if (piece.kind == TerrainKind::Detour) Cover(*field, piece.footprint, 0, MeshTile::kDetour);
    }
    // Blocks come after detours, since the last one to cover a cell wins: the other way round, a
    // detour would make blocked cells walkable again.
    for (const Piece& piece : terrain_) {
      if (Terrain::IsBlock(piece.kind)) Cover(*field, piece.footprint, MeshTile::kClearance, RC_NULL_AREA);
    }
    // This way of making regions needs no distance field. The least area of 0 keeps even tiny
    // ones.
    rcBuildLayerRegions(&context_, *field, MeshTile::kBorder, 0);
    const Contours contours(rcAllocContourSet());
    // Outlines may stray 0.8 cells from the true edge, and 0 leaves long edges whole.
    rcBuildContours(&context_, *field, 0.8f, 0, *contours);
    const Polygons polygons(rcAllocPolyMesh());
    rcBuildPolyMesh(&context_, *contours, DT_VERTS_PER_POLYGON, *polygons);
    return Pack(*polygons);
  }

 private:
  bool LayGround() {
    std::vector<const Piece*> grounds;
    for (const Piece& piece : terrain_) {
      if (piece.kind == TerrainKind::Ground) grounds.push_back(&piece);
    }
    if (grounds.empty()) return false;
    const auto height = [](const Piece* ground) { return ground->footprint.bottom; };
    // One level lower than the lowest ground, because each span starts a level below its surface.
    // Grounds at 0 and 0.5 get levels 1 and 5; without the gap the first would start at -1, which
    // wraps round in 16 bits.
    lowest_ = height(std::ranges::min(grounds, {}, height)) - kLevel;
    const float highest = height(std::ranges::max(grounds, {}, height));
    const glm::vec3 from(bounds_.from.x, lowest_, bounds_.from.y);
    const glm::vec3 to(bounds_.to.x, highest + kHeadroom * kLevel, bounds_.to.y);
    heights_.reset(rcAllocHeightfield());
    rcCreateHeightfield(&context_, *heights_, kCellsWithBorder, kCellsWithBorder, &from.x, &to.x,
                        MeshTile::kCell, kLevel);
    for (const Piece* ground : grounds) Fill(*ground);
    return true;
  }

  // Row by row, every cell whose middle lies within the outline.
  void Fill(const Piece& ground) {
    const std::vector<glm::vec2>& outline = ground.outline;
    const int level = static_cast<int>(std::lround((ground.footprint.bottom - lowest_) / kLevel));
    std::vector<float> crossings;
    for (int z = 0; z < kCellsWithBorder; ++z) {
      const float row = bounds_.from.y + (z + 0.5f) * MeshTile::kCell;
      crossings.clear();
      for (size_t i = 0; i < outline.size(); ++i) {
        const glm::vec2& a = outline[i];
        const glm::vec2& b = outline[(i + 1) % outline.size()];
        // An end that lies on the row counts as below it. A corner there isn't counted twice by
        // edges that pass through, and level edges drop out before the division by zero.
        if ((a.y <= row) != (b.y <= row)) crossings.push_back(a.x + (row - a.y) / (b.y - a.y) * (b.x - a.x));
      }
      std::ranges::sort(crossings);
      // A closed outline crosses a row an even number of times, so the inside lies between the
      // first and second, the third and fourth, and so on.
      for (size_t i = 0; i + 1 < crossings.size(); i += 2) {
        const int end = CellsUpTo({crossings[i + 1], row}).x;
        for (int x = CellsUpTo({crossings[i], row}).x; x < end; ++x) {
          rcAddSpan(&context_, *heights_, x, z, static_cast<uint16_t>(level - 1),
                    static_cast<uint16_t>(level), RC_WALKABLE_AREA, kStep);
        }
      }
    }
  }

  // Marks whole columns, at all levels, whose middle is nearer to the footprint than the
  // clearance. With a clearance of 0 that means inside it.
  void Cover(rcCompactHeightfield& field, const Footprint& footprint, float clearance, uint8_t area) const {
    const GroundBox reach = footprint.Bounds().Widened(clearance);
    if (!reach.Touches(bounds_)) return;
    const glm::ivec2 from = CellsUpTo(reach.from);
    const glm::ivec2 to = CellsUpTo(reach.to);
    for (int z = from.y; z < to.y; ++z) {
      for (int x = from.x; x < to.x; ++x) {
        const glm::vec2 middle = bounds_.from + (glm::vec2(x, z) + 0.5f) * MeshTile::kCell;
        // The bounds also take in cells beside round or turned corners, which only the exact
        // distance rules out.
        if (footprint.Measure(middle).distance >= clearance) continue;
        const rcCompactCell& cell = field.cells[x + z * field.width];
        std::fill_n(field.areas + cell.index, cell.count, area);
      }
    }
  }

  // How many cells have their middle below that place, in each direction.
  glm::ivec2 CellsUpTo(const glm::vec2& place) const {
    // A place 2.3 cells in gives ceil(1.8) = 2, for the middles at 0.5 and 1.5. Used for both ends
    // of a range, this makes adjoining ranges meet without gap or overlap.
    const glm::vec2 cells = glm::ceil((place - bounds_.from) / MeshTile::kCell - 0.5f);
    // Clamped before it becomes whole numbers, so that loops stay within the field however far the
    // terrain reaches.
    return glm::clamp(cells, glm::vec2(0), glm::vec2(kCellsWithBorder));
  }

  MeshTile::Data Pack(rcPolyMesh& polygons) const {
    if (polygons.npolys == 0) return {};
    // Detour's default filter passes only polygons that have some flag set, and Recast leaves them
    // at 0.
    std::fill_n(polygons.flags, polygons.npolys, uint16_t{1});
    dtNavMeshCreateParams params{};
    params.verts = polygons.verts;
    params.vertCount = polygons.nverts;
    params.polys = polygons.polys;
    params.polyFlags = polygons.flags;
    params.polyAreas = polygons.areas;
    params.polyCount = polygons.npolys;
    params.nvp = polygons.nvp;
    params.tileX = tile_.x;
    // Detour calls the second direction of its tile grid y; here it is z.
    params.tileY = tile_.z;
    // Recast has already taken the border off these bounds.
    std::copy_n(polygons.bmin, 3, params.bmin);
    std::copy_n(polygons.bmax, 3, params.bmax);
    params.walkableHeight = kHeadroom * kLevel;
    params.walkableRadius = MeshTile::kClearance;
    params.walkableClimb = kStep * kLevel;
    params.cs = MeshTile::kCell;
    params.ch = kLevel;
    params.buildBvTree = true;
    MeshTile::Data data;
    uint8_t* bytes = nullptr;
    // On failure bytes stays null, which Copy treats as empty.
    if (dtCreateNavMeshData(&params, &bytes, &data.size)) data.bytes.reset(bytes);
    return data;
  }

  const MeshTile& tile_;
  const std::vector<Piece>& terrain_;
  const GroundBox bounds_;
  float lowest_ = 0;
  HeightField heights_;
  mutable rcContext context_{false};
};

}  // namespace

void MeshTile::Free::operator()(uint8_t* data) const {
  // Detour's builder allocates with dtAlloc, so the data has to go back through dtFree.
  dtFree(data);
}

MeshTile::Data MeshTile::Data::Copy() const {
  if (!bytes) return {};
  Data copy;
  // Has to come from dtAlloc, as Free hands it to dtFree.
  copy.bytes.reset(static_cast<uint8_t*>(dtAlloc(static_cast<size_t>(size), DT_ALLOC_PERM)));
  copy.size = size;
  std::copy_n(bytes.get(), size, copy.bytes.get());
  return copy;
}

std::vector<MeshTile::Piece> MeshTile::Collect() const {
  const GroundBox bounds = BoundsOf(*this);
  std::vector<Piece> pieces;
  for (const Terrain::Part& part : Terrain::Parts()) {
    // A block outside the bounds still takes ground away within its clearance, so it counts from
    // further off.
    if (!part.settled.Bounds().Widened(Terrain::IsBlock(part.kind) ? kClearance : 0).Touches(bounds))
      continue;
    pieces.push_back({part.kind, part.settled});
    // Only grounds need an outline; the others are measured by their footprint. The cast relies on
    // the kind being Ground for Ground components alone.
    if (part.kind == TerrainKind::Ground)
      pieces.back().outline = static_cast<const Ground*>(part.component)->Outline();
  }
  return pieces;
}

MeshTile::Data MeshTile::Build(const std::vector<Piece>& terrain) const {
  return TileBuilder(*this, terrain).Build();
}

}  // namespace engine
