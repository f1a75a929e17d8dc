/*
 * Every test starts with the pointing already under way: the constructor puts a guide and a button
 * on one canvas, shows the guide at the button and lets a frame pass. The button and the guide
 * write to one string, which tells the order of their callbacks as well as their number. The tests
 * then press, move or destroy the button and run frames by hand to see what the guide makes of it.
 */
#include <gtest/gtest.h>

#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Screen.h"
#include "game/tutorial/TutorialGuideUI.h"

namespace game {
namespace {

using engine::SceneObject;

class TutorialGuide : public testing::Test {
 protected:
  TutorialGuide() {
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.Add<engine::Canvas>();
    guide = engine::Blueprint::GetTemplate("shell/tutorial-guide")->Copy(&canvas).Find<TutorialGuideUI>();
    button = &SceneObject::Create("Button", &canvas).Add<engine::Button>();
    button->OnClick() += engine::Callback<>(guide, [this] { story += "pressed "; });
    guide->Show(*button, TutorialArowUIPosition::BOTTM_LEFT, {guide, [this] { story += "done "; }});
    engine::Frame::Run(0.1);
  }
  ~TutorialGuide() override { engine::Frame::End(); }

  bool IsPointing() const { return guide->bgObject->IsActive() && guide->arrowRect->IsRunning(); }

  TutorialGuideUI* guide;
  engine::Button* button;
  std::string story;
};

TEST_F(TutorialGuide, PointsUntilTheButtonIsPressed) {
  EXPECT_TRUE(IsPointing());
  const glm::vec3 way = guide->arrowRect->Owner().Position() - button->Owner().Position();
  // BOTTM_LEFT puts the arrow 175 below zero from the button on both axes; the depth is left out
  // of the comparison.
  EXPECT_EQ(glm::vec2(way), glm::vec2(-175));
  button->Click();
  EXPECT_FALSE(IsPointing());
  engine::Frame::Run(0.1);
  EXPECT_EQ(button->Find<engine::Canvas>(), nullptr) << "it lies among the others again";
  button->Click();
  // The second press adds only "pressed ", so the guide's callback has run once.
  EXPECT_EQ(story, "pressed done pressed ");
}

TEST_F(TutorialGuide, StandsOnTheOtherSideOfAButtonAtTheEdge) {
  const float width = engine::Screen::Size().x;
  for (const auto& [x, side, comesFrom] : {std::tuple(40.0f, TutorialArowUIPosition::LEFT, 1),
                                           std::tuple(width - 40, TutorialArowUIPosition::RIGHT, -1)}) {
    button->Owner().SetPosition({x, 400, 0});
    guide->SetArrow(button->Owner(), side);
    engine::Frame::Run(0.1);
    // At x = 40 the arrow is expected at 215, and at width - 40 it is expected at width - 215, so
    // both lie inward.
    EXPECT_FLOAT_EQ(guide->arrowRect->Owner().Position().x, x + 175.0f * comesFrom);
  }
}

TEST_F(TutorialGuide, HopsWhenAnythingElseIsPressed) {
  guide->bgObject->Find<engine::Button>()->Click();
  engine::Frame::Run(0.1);
  EXPECT_NE(button->Owner().LocalScale().y, 1);
  EXPECT_TRUE(IsPointing());
  EXPECT_EQ(story, "");
}

TEST_F(TutorialGuide, EndsWithTheButton) {
  button->Owner().Destroy();
  for (int i = 0; i < 2; ++i) engine::Frame::Run(0.1);
  EXPECT_FALSE(IsPointing());
  EXPECT_EQ(story, "done ");
}

}  // namespace
}  // namespace game
