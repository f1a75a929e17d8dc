/*
 * Checks the drawers of Raster point by point against lists written by hand, and larger circles by
 * their number of points. Walk gathers what a drawer gives in a range-based for, which works on a
 * copy, so the drawer passed in stays as it was. The tests of bounds and distances also call
 * Advance themselves to see the state it leaves behind.
 */
#include <gtest/gtest.h>

#include <set>

#include "core/Raster.h"

namespace core {
namespace {

using Points = std::vector<glm::ivec2>;

Points Walk(const auto& drawer) {
  Points points;
  for (const glm::ivec2& point : drawer) points.push_back(point);
  return points;
}

TEST(RasterTest, LinesAreTheSameBothWays) {
  const Points lines[] = {
      {{0, 0}, {1, 0}, {1, 1}, {2, 1}, {3, 1}, {4, 1}, {4, 2}, {5, 2}},
      {{0, 0}, {-1, 0}, {-2, 0}, {-2, 1}, {-3, 1}, {-4, 1}},
      {{0, 0}, {1, 0}, {1, -1}, {2, -1}, {3, -1}, {3, -2}, {4, -2}},
      {{0, 0}, {0, 1}, {0, 2}},
      {{0, 0}, {1, 1}, {2, 2}, {3, 3}},
  };
  for (const Points& line : lines) {
    EXPECT_EQ(Walk(Raster::Line(line.front(), line.back())), line);
    // The reversed list has to match exactly, which depends on how ties are broken.
    EXPECT_EQ(Walk(Raster::Line(line.back(), line.front())), Points(line.rbegin(), line.rend()));
  }
  EXPECT_TRUE(Walk(Raster::Line({2, 2}, {2, 2})).empty());
  // The start is cut off to (0, 0) and the end, (3.4, 0.9), to (3, 0).
  EXPECT_EQ(Walk(Raster::Line({0.9f, 0.9f}, {1, 0}, 2.5f)), (Points{{0, 0}, {1, 0}, {2, 0}, {3, 0}}));
}

TEST(RasterTest, LinesEndAtTheirBounds) {
  using Drawer = Raster::LineDrawer;
  // The next point would be (3, 2), and y = 2 no longer belongs to the area.
  const Points inside{{0, 0}, {1, 0}, {1, 1}, {2, 1}, {3, 1}};
  EXPECT_EQ(Walk(Drawer::WithBounds(0, 0, 4, 2).Prepare({0, 0}, {6, 3})), inside);
  EXPECT_EQ(Walk(Drawer::WithBounds(4, 0, 0, 2).Prepare({0, 0}, {6, 3})), inside);
  // From 3 to 3 there is no width and so no limit: all 6 + 3 steps and the start make 10 points.
  EXPECT_EQ(Walk(Drawer::WithBounds(3, 0, 3, 9).Prepare({0, 0}, {6, 3})).size(), 10u);
  Drawer outside = Drawer::WithBounds(0, 0, 4, 2).Prepare({5, 5}, {0, 0});
  EXPECT_FALSE(outside.Advance());
  // A drawer that starts outside rests on the least corner of its area.
  EXPECT_EQ(outside.Current(), glm::ivec2(0));
}

TEST(RasterTest, LinesMeasureTheirWay) {
  Raster::LineDrawer line = Raster::Line({0, 0}, {5, 2});
  EXPECT_EQ(line.Count(), 0);
  while (line.Advance()) {
  }
  // The start and 5 + 2 steps.
  EXPECT_EQ(line.Count(), 8);
  EXPECT_EQ(line.ManhattanDistance(), 7);
  EXPECT_EQ(line.ChebychevDistance(), 5);
  // Two diagonal steps cover (2, 2), and three straight ones the rest of (5, 2).
  EXPECT_FLOAT_EQ(line.DiagonalDistance(), 3 + 2 * 1.4142135f);
  EXPECT_FLOAT_EQ(line.EuclideanDistance(), std::sqrt(29.0f));
  line.Reset();
  EXPECT_EQ(line.Current(), glm::ivec2(0));
}

TEST(RasterTest, CirclesCloseAndNameEachPointOnce) {
  const Points small{{1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}};
  EXPECT_EQ(Walk(Raster::Circle(glm::ivec2(0), 1)), small);
  EXPECT_EQ(Walk(Raster::Circle(glm::ivec2(0), -0.65f)), small);
  EXPECT_EQ(Walk(Raster::Circle(glm::ivec2(0), glm::ivec2(0, 1))), small);
  // Given a radius, the center is rounded down to -1; given a point, as in the next line, it is
  // cut off to 0.
  EXPECT_EQ(Raster::Circle(glm::vec2(-0.5f), 1).Center(), glm::ivec2(-1));
  EXPECT_EQ(Raster::Circle(glm::vec2(-0.5f), glm::vec2(1)).Center(), glm::ivec2(0));
  // 0.6 + 0.35 stays below 1, so the radius is 0.
  EXPECT_TRUE(Walk(Raster::Circle(glm::ivec2(0), 0.6f)).empty());
  for (int radius = 1; radius < 50; ++radius) {
    const Points circle = Walk(Raster::Circle(glm::ivec2(7), static_cast<float>(radius)));
    std::set<std::pair<int, int>> known;
    for (const glm::ivec2& point : circle) known.emplace(point.x, point.y);
    // The set drops repeated points and the list doesn't, so equal sizes show that no point comes
    // twice where two eighths meet.
    EXPECT_EQ(known.size(), 8u * radius);
    EXPECT_EQ(circle.size(), 8u * radius);
    EXPECT_TRUE(known.contains({7 + radius, 7}));
  }
}

TEST(RasterTest, QuadsHaveFourSides) {
  EXPECT_EQ(Walk(Raster::Quad({0, 0}, {1, 0}, {1, 1}, {0, 1})),
            (Points{{0, 0}, {1, 0}, {1, 0}, {1, 1}, {1, 1}, {0, 1}, {0, 1}, {0, 0}}));
}

}  // namespace
}  // namespace core
