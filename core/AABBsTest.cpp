/*
 * Checks the rectangles and boxes of AABBs on small numbers that can be worked out by hand: how
 * they grow, flip and are put right, what they measure, and which sides they have. What comes by
 * chance is tested in two ways, by a property that holds for each of 100 draws and by values
 * foretold to the shared Random.
 */
#include <gtest/gtest.h>

#include "core/AABBs.h"

namespace core {
namespace {

using engine::Bounds;
using engine::Region;
using Edge = AABBs::Edge;
using Face = AABBs::Face;

// By its least corner and its size.
Region At(float x, float y, float width, float height) {
  // A negative width or height gives corners the wrong way round, which the cases for WithAbsArea
  // and Area need.
  return {{x, y}, {x + width, y + height}};
}

TEST(AABBsTest, RectanglesGrowTurnAndFlip) {
  Region grown = At(0, 0, 10, 10);
  // Up, right, down, left: the least corner goes to (-4, -3) and the greatest to (12, 11), which
  // makes 16 by 14.
  AABBs::Expand(grown, 1, 2, 3, 4);
  // With two amounts or one, half goes to each side: 2 and 4 move the corners by 1 in x and 2 in
  // y. Flipped at 0, the span from 1 to 6 becomes -6 to -1.
  const std::pair<Region, Region> cases[] = {
      {grown, At(-4, -3, 16, 14)},
      {AABBs::Expanded(At(0, 0, 10, 10), 2, 4), At(-1, -2, 12, 14)},
      {AABBs::Expanded(At(0, 0, 10, 10), 2), At(-1, -1, 12, 12)},
      {AABBs::FlipX(At(1, 2, 5, 3), 0), At(-6, 2, 5, 3)},
      {AABBs::FlipY(At(0, 2, 5, 3), 0), At(0, -5, 5, 3)},
      {AABBs::WithAbsArea(At(10, 10, -4, -2)), At(6, 8, 4, 2)},
      {AABBs::To2D(AABBs::To3D(grown)), grown},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;
  EXPECT_EQ(AABBs::Area(At(10, 10, 4, -2)), 8);
  EXPECT_TRUE(AABBs::ApproximatelyZero(At(5, 5, 1e-7f, 0)));
  EXPECT_FALSE(AABBs::ApproximatelyZero(At(5, 5, 1, 0)));
}

TEST(AABBsTest, BoxesDoSoToo) {
  const Bounds box = AABBs::To3D(At(0, 0, 4, 2));
  EXPECT_EQ(box.Middle(), glm::vec3(2, 1, 0));
  EXPECT_EQ(box.Size(), glm::vec3(4, 2, 1));
  EXPECT_EQ(AABBs::Expanded(box, 2).Size(), glm::vec3(6, 4, 3));
  // The box reaches from -0.5 to 0.5 in z; front adds 5 to the greatest, back takes 6 from the
  // least.
  const Bounds grown = AABBs::Expanded(box, 1, 2, 3, 4, 5, 6);
  EXPECT_EQ(grown.least, glm::vec3(-4, -3, -6.5f));
  EXPECT_EQ(grown.greatest, glm::vec3(6, 3, 5.5f));
  EXPECT_EQ(AABBs::WithAbsVolume({{1, -2, 3}, {-1, 2, -3}}).Size(), glm::vec3(2, 4, 6));
  EXPECT_EQ(AABBs::Volume({{1, -2, 3}, {-1, 2, -3}}), 48);
}

TEST(AABBsTest, KnowTheirSides) {
  const Region region = At(0, 0, 4, 2);
  // Up, right, down, left, in the order of their bits, as GetEdges lists them.
  const AABBs::Line<glm::vec2> edges[] = {
      {{0, 2}, {4, 2}}, {{4, 0}, {4, 2}}, {{0, 0}, {4, 0}}, {{0, 0}, {0, 2}}};
  AABBs::Line<glm::vec2> list[4];
  EXPECT_EQ(AABBs::GetEdges(region, list), 4);
  EXPECT_TRUE(std::ranges::equal(list, edges));
  EXPECT_EQ(AABBs::GetEdges(region, list, Edge::None), 0);
  // Room for two of the four: the third one raises.
  EXPECT_THROW(AABBs::GetEdges(region, std::span(list, 2)), std::out_of_range);
  EXPECT_EQ(AABBs::GetEdge(region, Edge::None).second, region.Middle());

  const Bounds box{{0, 0, 0}, {1, 2, 3}};
  const std::pair<Face, AABBs::Line<glm::vec3>> faces[] = {
      {Face::Up, {{0, 2, 0}, {1, 2, 3}}},    {Face::Right, {{1, 0, 0}, {1, 2, 3}}},
      {Face::Down, {{0, 0, 0}, {1, 0, 3}}},  {Face::Left, {{0, 0, 0}, {0, 2, 3}}},
      {Face::Front, {{0, 0, 3}, {1, 2, 3}}}, {Face::Back, {{0, 0, 0}, {1, 2, 0}}}};
  for (const auto& [face, diagonal] : faces) EXPECT_EQ(AABBs::GetFaceDiagonal(box, face), diagonal);
}

TEST(AABBsTest, PointsByChanceLieWhereTheyShould) {
  const Region region = At(0, 0, 4, 2);
  const Bounds box{{0, 0, 0}, {1, 2, 3}};
  for (int i = 0; i < 100; ++i) {
    // Of the four sides drawn, up and left aren't among those asked for and fall back on right,
    // the lowest bit.
    const glm::vec2 corner = AABBs::RandomPointOnEdge(region, Edge::Right | Edge::Down);
    EXPECT_TRUE(corner.x == 4 || corner.y == 0);
    EXPECT_EQ(AABBs::RandomPointOnFace(box, Face::Front).z, 3);
  }
  // Used up in order, two for the rectangle and three for the box: 0.25 of 4 and 0.5 of 2 give (1,
  // 1).
  engine::Random::Shared().Foretell({0.25f, 0.5f, 0.5f, 1, 0});
  EXPECT_EQ(AABBs::RandomPoint(region), glm::vec2(1, 1));
  EXPECT_EQ(AABBs::RandomPoint(box), glm::vec3(0.5f, 2, 0));
}

}  // namespace
}  // namespace core
