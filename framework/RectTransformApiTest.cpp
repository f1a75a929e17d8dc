/*
 * Runs the setters one after another on a single rectangle that fills its anchors and checks that
 * each leaves the other numbers alone.
 */
#include <gtest/gtest.h>

#include "framework/RectTransformApi.h"

namespace framework {
namespace {

TEST(RectTransformApiTest, ChangesOneNumberAtATime) {
  engine::Rect rect;
  rect.Anchor = engine::Anchors::Fill();
  rect.Pivot = glm::vec2(0.5f);
  rect.Size = {0, 0};
  RectTransformApi::SetLeft(rect, 5);
  RectTransformApi::SetRight(rect, 10);
  RectTransformApi::SetBottom(rect, 1);
  RectTransformApi::SetTop(rect, 2);
  EXPECT_EQ(rect.MinOffset(), glm::vec2(5, 1));
  EXPECT_EQ(rect.MaxOffset(), glm::vec2(-10, -2));

  RectTransformApi::SetX(rect, 7);
  RectTransformApi::AddVector(rect, {1, 1});
  // The four sides gave a size of (-15, -3) and, with the pivot in the middle, a y of 1 - 1.5 =
  // -0.5; adding 1 makes 0.5.
  EXPECT_EQ(rect.Position, glm::vec2(8, 0.5f));
  RectTransformApi::SetHeight(rect, 30);
  EXPECT_EQ(rect.Size, glm::vec2(-15, 30));
  RectTransformApi::SetAnchorXMin(rect, 0.5f);
  RectTransformApi::SetAnchorYMax(rect, 0.5f);
  EXPECT_EQ(rect.Anchor, (engine::Anchors{{0.5f, 0}, {1, 0.5f}}));
}

}  // namespace
}  // namespace framework
