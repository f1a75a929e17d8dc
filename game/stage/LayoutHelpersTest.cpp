#include "engine/scene/Blueprint.h"
#include "engine/ui/Arrangements.h"
#include "engine/ui/Screen.h"
#include "framework/FrameworkTest.h"
#include "game/stage/AutoResizePanel.h"
#include "game/stage/ExtendedLerp.h"
#include "game/stage/LayoutElementFitter.h"

namespace game {
namespace {

class LayoutHelpers : public framework::FrameworkTest {
 protected:
  LayoutHelpers() {
    engine::Screen::SetSize({540, 960});
    Start();
  }
  ~LayoutHelpers() override { End(); }
};

TEST_F(LayoutHelpers, APanelBecomesAsLargeAsWhatIsPutIntoIt) {
  engine::SceneObject& canvas = engine::Blueprint::Parse(R"(
object Canvas
  Canvas
  object Panel
    Rect Size="900 900"
    AutoResizePanel
  object Card
    Rect Position="300 300" Size="260 140"
)",
                                                         "test")
                                    ->Copy();
  auto& panel = *canvas.FindChild("Panel")->Find<AutoResizePanel>();
  panel.SetChildren(*canvas.FindChild("Card"));
  RunFrames(2);
  EXPECT_EQ(panel.RectTransform().Size, glm::vec2(260, 140));
  EXPECT_EQ(engine::Rect::Of(*canvas.FindChild("Panel/Card")).Position, glm::vec2(0, 0));
}

TEST_F(LayoutHelpers, AWidgetOfARowCanBeAsWideAsTheScreen) {
  engine::SceneObject& canvas = engine::Blueprint::Parse(R"(
object Canvas
  Canvas
  object Page
    LayoutElement
    LayoutElementFitter
)",
                                                         "test")
                                    ->Copy();
  RunFrames(2);
  const auto& element = *canvas.FindChild("Page")->Find<engine::LayoutElement>();
  EXPECT_FLOAT_EQ(element.PreferredWidth, 1080);
  EXPECT_FLOAT_EQ(element.PreferredHeight, -1);
}

TEST_F(LayoutHelpers, CellsOfAGridTakeTheirPartOfThePanel) {
  engine::SceneObject& canvas = engine::Blueprint::Parse(R"(
object Canvas
  Canvas
  object Panel
    Rect Size="600 400"
    Grid Columns=3
    ResizeGridLayoutGroup layoutRectTransform=self gridLayoutGroup=self widthRatio=0.3 heightRatio=0.5
)",
                                                         "test")
                                    ->Copy();
  RunFrames(2);
  const glm::vec2 cell = canvas.FindChild("Panel")->Find<engine::Grid>()->Cell;
  EXPECT_FLOAT_EQ(cell.x, 180);
  EXPECT_FLOAT_EQ(cell.y, 200);
}

// Time isn't held at its end, so that a soft way goes back from there.
TEST(ExtendedLerp, EasesFromOneValueToAnother) {
  const glm::vec3 from{1, 0, 0}, to{3, 0, 0};
  EXPECT_NEAR(ExtendedLerp::EaseOut(from, to, 1 / 3.0f).x, 2, 1e-5);
  EXPECT_NEAR(ExtendedLerp::EaseIn(from, to, 2 / 3.0f).x, 2, 1e-5);
  EXPECT_FLOAT_EQ(ExtendedLerp::Smoothstep(0.0f, 64.0f, 0.25f), 10);
  EXPECT_FLOAT_EQ(ExtendedLerp::Smootherstep(0.0f, 512.0f, 0.25f), 53);
  EXPECT_FLOAT_EQ(ExtendedLerp::Smoothstep(4.0f, 8.0f, 1.5f), 4);
  EXPECT_FLOAT_EQ(ExtendedLerp::EaseOut(from, to, 2).x, 1);
}

}  // namespace
}  // namespace game
