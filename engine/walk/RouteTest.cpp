/*
 * Checks routes and the mesh under them on real terrain: lengths around a wall, straight ways that
 * must stay straight, moves exactly along polygon edges, and a mesh that is remade while walls
 * come and go. Tests that need the mesh run frames until WalkMesh::IsWhole before they ask it
 * anything. Two of them try many random places and count the tries, so that they can't pass by
 * having tried next to nothing.
 */
#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/walk/Footprint.h"
#include "engine/walk/Ground.h"
#include "engine/walk/NextCorner.h"
#include "engine/walk/Route.h"
#include "engine/walk/Wall.h"

namespace engine {
namespace {

struct Edge {
  uint32_t polygon;
  glm::vec3 from, to;
};

// Those between two polygons of the tile.
std::vector<Edge> InnerEdges(const dtNavMesh& mesh, const dtMeshTile& tile) {
  std::vector<Edge> edges;
  const auto corner = [&](uint16_t index) {
    // The vertices lie in one flat array, three floats each.
    const float* place = &tile.verts[size_t{3} * index];
    return glm::vec3(place[0], place[1], place[2]);
  };
  for (int i = 0; i < tile.header->polyCount; ++i) {
    const dtPoly& polygon = tile.polys[i];
    for (int j = 0; j < polygon.vertCount; ++j) {
      // Zero marks a border of the mesh, and DT_EXT_LINK an edge that leads into another tile. An
      // inner edge turns up twice, once from either polygon, so both sides get their turn as the
      // one stood on.
      const bool isInner = polygon.neis[j] != 0 && (polygon.neis[j] & DT_EXT_LINK) == 0;
      if (!isInner) continue;
      // A polygon's reference is the tile's base with its index in the low bits. The last corner
      // joins up with the first.
      edges.push_back({mesh.getPolyRefBase(&tile) | static_cast<uint32_t>(i), corner(polygon.verts[j]),
                       corner(polygon.verts[(j + 1) % polygon.vertCount])});
    }
  }
  return edges;
}

TEST(RouteTest, MeasuresTheWayAroundAWall) {
  SceneObject::Create("ground").Add<Ground>([](Ground& ground) { ground.Width = ground.Depth = 60; });
  SceneObject::Create("wall").Add<Wall>([](Wall& wall) { wall.Width = 20, wall.Depth = 1; });
  while (!WalkMesh::IsWhole()) Frame::Run(0.1);
  EXPECT_NEAR(WalkingDistance({0, 0, 3}, {4, 0, 3}), 4, 0.1);
  const float around = WalkingDistance({0, 0, 3}, {0, 0, -3});
  // The wall reaches 10 to either side. Even hugging its corners the way would be about 10.3 + 1 +
  // 10.3, or 21.6; the clearance adds some more.
  EXPECT_GT(around, 20);
  EXPECT_LT(around, 26);
}

void BuildManyWalls() {
  SceneObject::Create("ground").Add<Ground>([](Ground& ground) { ground.Width = ground.Depth = 60; });
  // Seven in a row, 8 apart, between 2 and 4 wide, and each turned by 17 more than the one before,
  // so that the mesh gets edges in many directions.
  for (int i = 0; i < 40; ++i) {
    SceneObject& wall = SceneObject::Create("wall");
    wall.SetPosition({-24 + i % 7 * 8, 0, -24 + i / 7 * 8});
    wall.SetAngles({0, 17 * i, 0});
    wall.Add<Wall>([=](Wall& each) { each.Width = 2 + i % 3, each.Depth = 1; });
  }
  while (!WalkMesh::IsWhole()) Frame::Run(0.1);
}

// Whoever follows an arrow that goes around there is turned back after two steps.
TEST(RouteTest, LeadsStraightWhereNothingLiesInBetween) {
  BuildManyWalls();
  const auto isOnMesh = [](const glm::vec3& place) {
    return DistanceOnGround(WalkMesh::Nearest(place).position, place) < 0.01f;
  };
  const auto isFree = [&](const glm::vec3& from, const glm::vec3& to) {
    // At right angles to the way and a hundredth of its length: a way of 5 units needs 0.05 free
    // on either side. Without this margin, ways that just graze a wall would count as free.
    const glm::vec3 aside = glm::vec3(from.z - to.z, 0, to.x - from.x) * 0.01f;
    for (float part = 0; part <= 1; part += 0.01f) {
      const glm::vec3 place = glm::mix(from, to, part);
      if (!isOnMesh(place + aside) || !isOnMesh(place - aside)) return false;
    }
    return true;
  };
  Random random(1);
  int tried = 0;
  for (int attempt = 0; attempt < 2000; ++attempt) {
    const glm::vec3 from{random.Range(-25.0f, 25.0f), 0, random.Range(-25.0f, 25.0f)};
    const glm::vec3 to = from + glm::vec3(random.Range(-9.0f, 9.0f), 0, random.Range(-9.0f, 9.0f));
    if (!isFree(from, to)) continue;
    // Nothing lies in between, so the next corner has to be the goal itself.
    EXPECT_LT(DistanceOnGround(NextCorner(from, to), to), 0.1f);
    ++tried;
  }
  EXPECT_GT(tried, 300);
  Frame::End();
}

TEST(RouteTest, LeadsAlongTheEdgeBetweenTwoPolygons) {
  BuildManyWalls();
  const dtNavMesh& mesh = *WalkMesh::Query().getAttachedNavMesh();
  Random random(1);
  int tried = 0;
  for (int i = 0; i < mesh.getMaxTiles(); ++i) {
    const dtMeshTile* tile = mesh.getTile(i);
    // A slot without a header holds no tile.
    if (!tile->header) continue;
    for (const Edge& edge : InnerEdges(mesh, *tile)) {
      for (int attempt = 0; attempt < 300; ++attempt) {
        Route route;
        // Exactly on the edge, where rounding may put the place into neither polygon.
        route.Stand({edge.polygon, glm::mix(edge.from, edge.to, random.Range(0.1f, 0.9f))});
        const glm::vec3 goal = glm::mix(edge.from, edge.to, random.Range(0.95f, 1.0f));
        // Several moves, since a single one may stop short. After them less than a tenth of the
        // edge may be missing.
        for (int step = 0; step < 5; ++step) route.Move(goal);
        EXPECT_LT(glm::distance(route.Start(), goal), 0.1f * glm::distance(edge.from, edge.to));
        ++tried;
      }
    }
  }
  EXPECT_GT(tried, 1000);
  Frame::End();
}

// What was changed last must win, however the threads are held up.
TEST(WalkMeshTest, FollowsTheTerrainWhileSomebodyWatches) {
  Frame::SetWatched(true);
  SceneObject::Create("ground").Add<Ground>([](Ground& ground) { ground.Width = ground.Depth = 30; });
  const auto isFree = [] {
    const WalkMesh::Place place = WalkMesh::Nearest({0, 0, 0});
    return place && glm::length(OnGround(place.position)) < 0.1f;
  };
  const auto settle = [] {
    // At least three frames, even if the mesh counts as whole at once, and then as many as it
    // takes.
    for (int i = 0; i < 3 || !WalkMesh::IsWhole(); ++i) Frame::Run(0.1);
  };
  settle();
  EXPECT_TRUE(isFree());
  for (int i = 0; i < 5; ++i) {
    SceneObject& wall = SceneObject::Create("wall");
    wall.Add<Wall>([](Wall& each) { each.Width = each.Depth = 4; });
    Frame::Run(0.1);
    // In rounds 0, 2 and 4 the mesh takes in the wall before it goes. In rounds 1 and 3 the wall
    // is gone after a single frame, so its removal follows close on its arrival.
    if (i % 2 == 0) {
      settle();
      // The wall covers 2 units around the middle, so the nearest place is much farther off than
      // 0.1.
      EXPECT_FALSE(isFree());
    }
    wall.DestroyNow();
    settle();
    EXPECT_TRUE(isFree());
  }
  Frame::End();
}

}  // namespace
}  // namespace engine
