#include "engine/walk/WalkMesh.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <deque>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Worker.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/walk/KnownTiles.h"
#include "engine/walk/Terrain.h"

namespace engine {
namespace {

constexpr int kMostTiles = 1024;
constexpr int kMostPolygons = 4096;  // in a tile; both together must fit into a polygon's number
constexpr int kSearchNodes = 2048;
constexpr int kTilesAFrame = 9;  // more than any change in the middle of the game

struct Mesh {
  Mesh() {
    dtNavMeshParams params{};
    params.tileWidth = params.tileHeight = MeshTile::kSize;
    params.maxTiles = kMostTiles;
    params.maxPolys = kMostPolygons;
    tiles.init(&params);
    query.init(&tiles, kSearchNodes);
  }

  dtNavMesh tiles;
  dtNavMeshQuery query;
  int version = 0;
  std::set<std::pair<int, int>> stale;  // tiles that differ from the terrain
  struct Work {
    MeshTile tile;
    std::future<MeshTile::Data> data;
  };
  std::deque<Work> begun;
  int64_t lastFrame = -1;
  int begunInFrame = 0;
};

PerRun<std::unique_ptr<Mesh>> mesh([] { return std::make_unique<Mesh>(); });

// The thread goes before what it works with.
struct Builder {
  KnownTiles tiles;
  Worker worker;
};
PerRun<Builder> builder;

void Replace(Mesh& mesh, const MeshTile& tile, MeshTile::Data data) {
  if (const dtTileRef old = mesh.tiles.getTileRefAt(tile.x, tile.z, 0)) {
    mesh.tiles.removeTile(old, nullptr, nullptr);
  }
  if (!data.bytes) return;
  if (dtStatusSucceed(mesh.tiles.addTile(data.bytes.get(), data.size, DT_TILE_FREE_DATA, 0, nullptr))) {
    data.bytes.release();
  } else {
    Log::Error("The walk mesh is full: the ground is too large");
  }
}

void Begin(Mesh& mesh, const MeshTile& tile) {
  mesh.begun.push_back({tile, builder->worker.Do([&tiles = builder->tiles, tile, terrain = tile.Collect()] {
                          return tiles.Build(tile, terrain);
                        })});
}

// A tile takes a good part of a frame. While somebody watches, no frame waits for it, and people learn of the
// change a frame later.
void TakeReady(Mesh& mesh) {
  while (!mesh.begun.empty()) {
    auto& [tile, data] = mesh.begun.front();
    if (Frame::IsWatched() && data.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) return;
    Replace(mesh, tile, data.get());
    mesh.begun.pop_front();
    ++mesh.version;
  }
}

void MarkChanges(Mesh& mesh) {
  for (const GroundBox& change : Terrain::TakeChanges()) {
    const GroundBox reach = change.Widened(MeshTile::kClearance + MeshTile::kBorder * MeshTile::kCell);
    const glm::ivec2 from(glm::floor(reach.from / MeshTile::kSize));
    const glm::ivec2 to(glm::floor(reach.to / MeshTile::kSize));
    for (int z = from.y; z <= to.y; ++z) {
      for (int x = from.x; x <= to.x; ++x) mesh.stale.emplace(x, z);
    }
  }
}

// What whoever asks is told about the mesh holds for the rest of the frame, unless the terrain changes.
Mesh& UpToDate() {
  Mesh& now = **mesh;
  MarkChanges(now);
  const bool isNewFrame = std::exchange(now.lastFrame, Time::Frame()) != Time::Frame();
  if (isNewFrame) now.begunInFrame = 0;
  for (; !now.stale.empty() && now.begunInFrame < kTilesAFrame; ++now.begunInFrame) {
    const auto [x, z] = now.stale.extract(now.stale.begin()).value();
    Begin(now, {x, z});
  }
  if (isNewFrame || !Frame::IsWatched()) TakeReady(now);
  return now;
}

}  // namespace

WalkMesh::Place WalkMesh::Nearest(const glm::vec3& point, float reach) {
  const Mesh& now = UpToDate();
  Place place;
  // Most points lie on the mesh or beside it.
  for (float width = std::min(reach, 1.0f);; width = reach) {
    const glm::vec3 extent(width, 4, width);
    now.query.findNearestPoly(&point.x, &extent.x, &Filter(), &place.polygon, &place.position.x);
    if (place || width == reach) return place;
  }
}

int WalkMesh::Version() {
  return UpToDate().version;
}

bool WalkMesh::IsWhole() {
  const Mesh& now = UpToDate();
  return now.stale.empty() && now.begun.empty();
}

dtNavMeshQuery& WalkMesh::Query() {
  return UpToDate().query;
}

const dtQueryFilter& WalkMesh::Filter() {
  static const dtQueryFilter filter = [] {
    constexpr float kReluctance = 4;
    dtQueryFilter made;
    made.setAreaCost(MeshTile::kDetour, kReluctance);
    return made;
  }();
  return filter;
}

}  // namespace engine
