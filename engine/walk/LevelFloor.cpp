/*
 * Copies the corners of a level polygon out of the mesh, so that later steps can be tested without
 * a query. A new mesh version makes it read them again, even for the same polygon.
 */
#include "engine/walk/LevelFloor.h"

#include <DetourCommon.h>
#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <algorithm>
#include <span>

#include "engine/walk/WalkMesh.h"

namespace engine {

void LevelFloor::StandOn(uint32_t polygon) {
  const int version = WalkMesh::Version();
  if (polygon == polygon_ && version == meshVersion_) return;
  polygon_ = polygon;
  meshVersion_ = version;
  // Stays zero on each early return below, which makes IsBelow false.
  cornerNum_ = 0;
  const dtMeshTile* tile = nullptr;
  const dtPoly* found = nullptr;
  if (dtStatusFailed(WalkMesh::Query().getAttachedNavMesh()->getTileAndPolyByRef(polygon, &tile, &found)))
    return;
  static_assert(kMostCorners == DT_VERTS_PER_POLYGON);
  const std::span<const uint16_t> corners(found->verts, found->vertCount);
  for (size_t i = 0; i < corners.size(); ++i) {
    const float* corner = &tile->verts[size_t{3} * corners[i]];
    corners_[i] = {corner[0], corner[1], corner[2]};
    if (corners_[i].y != corners_.front().y) return;
  }
  cornerNum_ = found->vertCount;
}

bool LevelFloor::IsBelow(const glm::vec3& point) const {
  // Detour compares only x and z here, so the height of the point doesn't matter.
  return cornerNum_ > 0 && dtPointInPolygon(&point.x, &corners_.front().x, cornerNum_);
}

}  // namespace engine
