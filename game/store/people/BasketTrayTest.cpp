/*
 * Checks the order of filling, with a step of a different size on each axis so that mixed-up axes
 * would show.
 */
#include <gtest/gtest.h>

#include "game/store/people/BasketTray.h"

namespace game {
namespace {

TEST(BasketTray, FillsRowsThenLayers) {
  const BasketTray::ResourcePlacement places{.StartPos = {1, 1, 1},
                                             .MaxRow = 2,
                                             .MaxCol = 3,
                                             .XIncrement = 10,
                                             .YIncrement = 100,
                                             .ZIncrement = 1000};
  EXPECT_EQ(places.GetCurrentPos(0), glm::vec3(1, 1, 1));
  // The last of the first layer: column 2, row 1, layer 0.
  EXPECT_EQ(places.GetCurrentPos(5), glm::vec3(21, 1, 1001));
  EXPECT_EQ(places.GetCurrentPos(7), glm::vec3(11, 101, 1));
}

}  // namespace
}  // namespace game
