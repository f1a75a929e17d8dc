#include <gtest/gtest.h>

#include "core/Floats.h"
#include "core/Integers.h"
#include "core/Vectors.h"

namespace core {
namespace {

TEST(FloatsTest, LoopsGoThereAndBack) {
  for (const float t : {0.0f, 0.1f, 0.25f, 0.5f}) {
    EXPECT_NEAR(Floats::InverseSinusoidalParameter(Floats::SinusoidalParameter(t)), t, 1e-3);
    EXPECT_NEAR(Floats::SinusoidalParameter(1 - t), Floats::SinusoidalParameter(t), 1e-6);
  }
  EXPECT_FLOAT_EQ(Floats::SinusoidalLoop(2.0f, 6.0f, 0.5f), 6);
}

TEST(FloatsTest, ComparesByParts) {
  EXPECT_TRUE(Floats::Relatively(105, 100));
  EXPECT_FALSE(Floats::Relatively(106, 100));
  EXPECT_TRUE(Floats::Relatively(0, 0));
  EXPECT_FALSE(Floats::Relatively(1, 0));
  EXPECT_EQ(Floats::MakeFinite(-INFINITY, 7), -7);
}

TEST(IntegersTest, KnowsItsWayAroundLists) {
  const int cases[][3] = {{-1, 5, 4}, {7, 5, 2}, {-12, 5, 3}, {3, 0, 3}};
  for (const auto& [index, size, wrapped] : cases) EXPECT_EQ(Integers::WrapIndex(index, size), wrapped);
  const std::pair<int, int> digits[] = {{0, 1}, {10, 1}, {11, 2}, {100, 2}, {101, 3}};
  for (const auto& [size, count] : digits) EXPECT_EQ(Integers::CalcDigits(size), count) << size;
}

TEST(VectorsTest, AnglesGrowFromXToY) {
  EXPECT_FLOAT_EQ(Vectors::NormalAngle({0, -1}), -90);
  EXPECT_FLOAT_EQ(Vectors::NormalAngle({-1, 0}), 180);
  EXPECT_TRUE(Vectors::IsClockwiseOf({1, 0}, {0, 1}));
  EXPECT_FALSE(Vectors::IsClockwiseOf({0, 1}, {1, 0}));
}

}  // namespace
}  // namespace core
