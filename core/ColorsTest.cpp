#include <gtest/gtest.h>

#include "core/Colors.h"
#include "engine/base/Random.h"

namespace core {
namespace {

TEST(ColorsTest, ChangesOnlyWhatItIsAskedTo) {
  const Color32 faint{255, 0, 0, 9};
  const std::pair<Color32, Color32> cases[] = {
      {Colors::WithValue(Colors::Orange, 0.5f), {127, 68, 0, 255}},
      {Colors::WithValue(Colors::Black, 0.8f), Colors::Black},
      {Colors::MultValue({100, 200, 50, 7}, 2), {200, 255, 100, 7}},
      {Colors::MultValue(Colors::White, -1), Colors::Black},
      {Colors::ValueRotated({0, 102, 0, 3}, -0.6f), {0, 203, 0, 3}},
      {Colors::ValueInverted(Colors::Black), Colors::White},
      {Colors::ValueInverted(Colors::Red), Colors::Black},
      {Colors::ValueInverted({51, 0, 0, 8}), {204, 0, 0, 8}},
      {Colors::Inverted(faint), {0, 255, 255, 9}},
      {Colors::Average(Colors::Red, Colors::Blue), {127, 0, 127, 255}},
      {Colors::Grayscaled({10, 20, 31, 9}), {20, 20, 20, 9}},
      {Colors::Grayscaled({0, 0, 120, 9}, 0.5f), {20, 20, 80, 9}},
      {Colors::Alpha(Colors::Red, 0.5f), {255, 0, 0, 127}},
      {Colors::Alpha(Colors::Red, 128), {255, 0, 0, 128}},
      {Colors::AlphaInverted(faint), {255, 0, 0, 246}},
      {Colors::AlphaBump({1, 2, 3, 214}), {1, 2, 3, 254}},
      {Colors::AlphaBump({1, 2, 3, 215}), {1, 2, 3, 255}},
      {Colors::AlphaBump({1, 2, 3, 0}, 3), {1, 2, 3, 120}},
      {Colors::AlphaWash({1, 2, 3, 41}), {1, 2, 3, 1}},
      {Colors::AlphaWash({1, 2, 3, 39}), {1, 2, 3, 0}},
      {Colors::Complement(Colors::Red), Colors::Cyan},
      {Colors::WithHue(faint, -120), Colors::Blue},
      {Colors::FromHSV(32, 1, 1), Colors::Orange},
      {Colors::NiceForegroundFor(Colors::Black), {64, 128, 128, 255}},
      {Colors::Quantized({2, 0.5f, -1, 0.1f}), {255, 128, 0, 26}},
      {Colors::FromInt32(Colors::ToInt32(faint)), faint},
      {Colors::FromHex("#F80"), Colors::Orange},
      {Colors::FromHex(""), Colors::Magenta},
      {Colors::FromHex("", Colors::Red), Colors::Red},
  };
  for (size_t i = 0; i < std::size(cases); ++i) {
    EXPECT_EQ(Colors::ToHex(cases[i].first), Colors::ToHex(cases[i].second)) << i;
  }
  EXPECT_EQ(Colors::ToHex(Colors::Orange, "#"), "#FF8800FF");
  EXPECT_EQ(Colors::ToInt32(Colors::Red), static_cast<int32_t>(0xFF0000FF));
}

TEST(ColorsTest, MeasuresHueAndLight) {
  const std::pair<float, float> cases[] = {
      {Colors::Hue(Colors::Red), 0},
      {Colors::Hue(Colors::Green), 120},
      {Colors::Hue(Colors::Blue), 240},
      {Colors::Hue(Colors::White), 0},
      {Colors::Hue({255, 0, 128, 255}), 329.88235f},
      {Colors::PerceivedLuminance(Colors::White), 1},
      {Colors::PerceivedLuminanceHQ(Colors::Red), std::sqrt(0.299f)},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_FLOAT_EQ(cases[i].first, cases[i].second) << i;
}

TEST(ColorsTest, DrawsWithinTheLightAskedFor) {
  engine::Random::Shared().Foretell({0, 0.5f, 1, 0, 1, 0, 1});
  EXPECT_EQ(Colors::ToHex(Colors::Random()), "167FE8FF");
  EXPECT_EQ(Colors::RandomGray().g, 22);
  EXPECT_EQ(Colors::RandomGray().g, 232);
  EXPECT_EQ(Colors::RandomDark().r, 22);
}

}  // namespace
}  // namespace core
