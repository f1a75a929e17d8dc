#include <gtest/gtest.h>

#include "core/Colors.h"

namespace core {
namespace {

TEST(ColorsTest, ChangesOnlyWhatItIsAskedTo) {
  const std::pair<Color32, Color32> cases[] = {
      {Colors::WithValue(Colors::Orange, 0.5f), {127, 68, 0, 255}},
      {Colors::WithValue(Colors::Black, 0.8f), Colors::Black},
      {Colors::MultValue({100, 200, 50, 7}, 2), {200, 255, 100, 7}},
      {Colors::Alpha(Colors::Red, 0.5f), {255, 0, 0, 127}},
      {Colors::AlphaWash({1, 2, 3, 41}), {1, 2, 3, 1}},
      {Colors::AlphaWash({1, 2, 3, 39}), {1, 2, 3, 0}},
  };
  for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);
}

}  // namespace
}  // namespace core
