/*
 * Checks Floats against tables that pair a result with the value expected, and Vectors by single
 * calls. The table loops compare exactly and print the index of a row that fails. NaN equals
 * nothing, itself included, so results that should be NaN get a loop of their own.
 */
#include <gtest/gtest.h>

#include "core/Floats.h"
#include "core/Vectors.h"

namespace core {
namespace {

constexpr float kInfinity = std::numeric_limits<float>::infinity();
constexpr float kNaN = std::numeric_limits<float>::quiet_NaN();

TEST(FloatsTest, DoWhatTheirNamesSay) {
  // SmoothStepped(2, 6, 0.25) has the part 0.0625 * 2.5 = 0.15625, and 2 + 4 * 0.15625 = 2.625,
  // which is exact in binary. 8388609 is 2^23 + 1, where adding 0.5 in float before cutting off
  // would end at 8388610.
  const std::pair<float, float> cases[] = {
      {Floats::SinusoidalParameter(0), 0},
      {Floats::SinusoidalParameter(0.5f), 1},
      {Floats::SinusoidalParameter(1), 0},
      {Floats::InverseSinusoidalParameter(1), 0.5f},
      {Floats::SmoothStepParameter(0.5f), 0.5f},
      {Floats::SmoothStepParameter(-3), 0},
      {Floats::SmoothStepParameter(0.9999995f), 1},
      {Floats::SinusoidalLoop(2.0f, 6.0f, 0.5f), 6},
      {Floats::SmoothStepped(2.0f, 6.0f, 0.25f), 2.625f},
      {Floats::Lerped(2.0f, 6.0f, 2), 10},
      {Floats::ErrorPercent(3.0f, 0), 3},
      {Floats::Squeezed(-9e-7f), 0},
      {Floats::Squeezed(0.1f, 0.2f), 0},
      {Floats::SqueezedNoNaN(kNaN), 0},
      {Floats::Squeezed01(-0.5f), -0.5f},
      {Floats::Squeezed01(-2), 1},
      {Floats::Squeezed01(1e-7f), 0},
      {Floats::Clamp(5, 10, 0), 5},
      {Floats::Clamp(-1, 10, 0), 0},
      {Floats::Clamp01(-0.5f), 0},
      {Floats::Clamp01(0.9999995f), 1},
      {Floats::AtMost(3.0f, 2), 2},
      {Floats::AtLeast(3.0f, 4), 4},
      {Floats::Sign(5e-7f), 0},
      {Floats::Sign(-2), -1},
      {Floats::Sign(kNaN), 0},
      {Floats::SignNoZero(-0.0f), 1},
      {Floats::Rounded(2.5f), 3},
      {Floats::Rounded(-2.5f), -3},
      {Floats::Rounded(-2.4f), -2},
      {Floats::Rounded(8388609.0f), 8388609},
      {Floats::MakeFinite(-kInfinity, 7), -7},
      {Floats::MakeFinite(kNaN, 7), 7},
      {Floats::ClampSquarable(-1e20f), -1.8446743e19f},
      {Floats::ClampSquarable(1e19f), 1e19f},
      {Floats::NoNaN(kNaN, 4), 4},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;
  // Clamp passes NaN through because std::min and std::max return their first argument when the
  // comparison is false, so the value has to stay first there. InverseSinusoidalParameter(1.5)
  // asks for the arc cosine of -2, which doesn't exist.
  for (const float value : {Floats::SignOrNaN(kNaN), Floats::Clamp(kNaN, 0, 1), Floats::Clamp01(kNaN),
                            Floats::ClampSquarable(kNaN), Floats::InverseSinusoidalParameter(1.5f)}) {
    EXPECT_TRUE(Floats::IsNaN(value));
  }
}

TEST(FloatsTest, KnowWhatTheyAre) {
  // 9e-7 squared is below Epsilon2 = 1e-12, and 2e-6 squared, 4e-12, is above it. 105 is off by
  // just the 0.05 allowed, which still counts.
  const std::pair<bool, bool> cases[] = {
      {Floats::Approximately(1.0f, 1 + 9e-7f), true},
      {Floats::Approximately(1.0, 1 + 2e-6), false},
      {Floats::Approximately(1.0, 1.5, 0.6), true},
      {Floats::ApproximatelyZero(-9e-7f), true},
      {Floats::ApproximatelyZero(kNaN), false},
      {Floats::Relatively(105.0f, 100), true},
      {Floats::Relatively(106.0, 100), false},
      {Floats::IsFinite(kInfinity), false},
      {Floats::IsFinite(1e38f), true},
      {Floats::IsSquarable(1e20f), false},
      {Floats::IsSquarable(kNaN), false},
      {Floats::IsSquarable(Floats::MaxSqrt), true},
      {Floats::IsExtreme(-std::numeric_limits<float>::max()), true},
      {Floats::IsNegativeZero(-0.0f), true},
      {Floats::IsNegativeZero(0.0f), false},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;
}

TEST(VectorsTest, AnglesGrowFromXToY) {
  EXPECT_FLOAT_EQ(Vectors::NormalAngle({0, -1}), -90);
  EXPECT_FLOAT_EQ(Vectors::NormalAngle({-1, 0}), 180);
  EXPECT_TRUE(Vectors::IsClockwiseOf({1, 0}, {0, 1}));
  EXPECT_FALSE(Vectors::IsClockwiseOf({0, 1}, {1, 0}));
  EXPECT_EQ(Vectors::Determinant({1, 0}, {0, 1}), 1);

  glm::vec2 turned(2, 0);
  // Turns in place, by degrees, from x towards y. The result is compared with tolerance, as sine
  // and cosine are rounded.
  Vectors::Rotate(turned, 90);
  EXPECT_TRUE(Vectors::Approximately(turned, {0, 2}));
  EXPECT_FALSE(Vectors::ApproximatelyZero(turned));
  EXPECT_EQ(Vectors::ToVec4(Vectors::Quat2D(180)), glm::vec4(0, 0, 1, 0));
  // A foretold 0.25 is a quarter of the circle, so the point lies on the y axis.
  engine::Random::Shared().Foretell({0.25f});
  EXPECT_TRUE(Vectors::Approximately(Vectors::RandomOnUnitCircle(), {0, 1}));
}

}  // namespace
}  // namespace core
