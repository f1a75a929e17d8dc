#include <gtest/gtest.h>

#include <set>

#include "core/Raster.h"

namespace core {
namespace {

using Points = Raster::Points;

TEST(RasterTest, LinesAreTheSameBothWays) {
  const Points lines[] = {
      {{0, 0}, {1, 0}, {1, 1}, {2, 1}, {3, 1}, {4, 1}, {4, 2}, {5, 2}},
      {{0, 0}, {-1, 0}, {-2, 0}, {-2, 1}, {-3, 1}, {-4, 1}},
      {{0, 0}, {1, 0}, {1, -1}, {2, -1}, {3, -1}, {3, -2}, {4, -2}},
      {{0, 0}, {0, 1}, {0, 2}},
      {{0, 0}, {1, 1}, {2, 2}, {3, 3}},
  };
  for (const Points& line : lines) {
    EXPECT_EQ(Raster::Line(line.front(), line.back()), line);
    EXPECT_EQ(Raster::Line(line.back(), line.front()), Points(line.rbegin(), line.rend()));
  }
  EXPECT_TRUE(Raster::Line({2, 2}, {2, 2}).empty());
}

TEST(RasterTest, CirclesCloseAndNameEachPointOnce) {
  const Points small{{1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}};
  EXPECT_EQ(Raster::Circle({0, 0}, 1), small);
  EXPECT_EQ(Raster::Circle({0, 0}, -0.65f), small);
  EXPECT_TRUE(Raster::Circle({0, 0}, 0.6f).empty());
  for (int radius = 1; radius < 50; ++radius) {
    const Points circle = Raster::Circle({7, 7}, static_cast<float>(radius));
    std::set<std::pair<int, int>> known;
    for (const glm::ivec2& point : circle) known.emplace(point.x, point.y);
    EXPECT_EQ(known.size(), 8u * radius);
    EXPECT_EQ(circle.size(), 8u * radius);
    EXPECT_TRUE(known.contains({7 + radius, 7}));
  }
}

TEST(RasterTest, QuadsHaveFourSides) {
  EXPECT_EQ(Raster::Quad({{{0, 0}, {1, 0}, {1, 1}, {0, 1}}}),
            (Points{{0, 0}, {1, 0}, {1, 0}, {1, 1}, {1, 1}, {0, 1}, {0, 1}, {0, 0}}));
}

}  // namespace
}  // namespace core
