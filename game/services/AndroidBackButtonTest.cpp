/*
 * Tests who gets the back key as handlers come, go and fail, and that a handler can press the
 * button on its own object. Each handler adds its name to a story, which shows the order of the
 * answers.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Input.h"
#include "framework/FrameworkTest.h"
#include "game/services/AndroidBackButton.h"
#include "game/services/AndroidBackButtonHelper.h"

namespace game {
namespace {

class AndroidBackButtonTest : public framework::FrameworkTest {
 protected:
  AndroidBackButton& Open(const char* name) {
    auto& handler = engine::SceneObject::Create(name).Add<AndroidBackButton>();
    handler.isAutoCallButtonClickEvent = false;
    handler.SetBackCallback([this, name] { story += name; });
    return handler;
  }
  void PressBack() {
    engine::Input::PressBack();
    // The helper looks for the key once a frame, from a task of its own, so the press needs frames
    // to be seen.
    RunFrames(2);
  }

  std::string story;
};

TEST_F(AndroidBackButtonTest, TheKeyBelongsToWhoeverCameLast) {
  Start();
  AndroidBackButton& menu = Open("m");
  AndroidBackButton& popup = Open("p");
  RunFrames();
  PressBack();
  // Off and on again moves the menu to the end of the list, ahead of the popup in turn.
  menu.SetEnabled(false);
  menu.SetEnabled(true);
  PressBack();
  menu.Owner().DestroyNow();
  PressBack();
  // The popup came last, then the menu, then the popup again once the menu was destroyed. The
  // exchange empties the story for what follows.
  EXPECT_EQ(std::exchange(story, {}), "pmp");
  popup.SetBackCallback([] { throw std::runtime_error("no way back"); });
  PressBack();
  EXPECT_NE(TakeLog().find("AndroidBackButton: Error=no way back"), std::string::npos);
  popup.SetEnabled(false);
  EXPECT_FALSE(AndroidBackButtonHelper::Instance().HasUi());
  PressBack();
  // The task stopped with the empty list, so this handler has to start it again. The press before
  // it reached nobody.
  Open("n");
  RunFrames();
  PressBack();
  EXPECT_EQ(story, "n");
}

TEST_F(AndroidBackButtonTest, PressesTheButtonBesideIt) {
  Start();
  // Must stay out of the story, even when the button above it can't be pressed.
  Open("below");
  auto& object = engine::SceneObject::Create("close");
  auto& button = object.Add<engine::Button>();
  button.OnClick() += engine::Callback<>(&button, [this] { story += "click "; });
  object.Add<AndroidBackButton>();
  RunFrames();
  PressBack();
  button.Interactable = false;
  PressBack();
  EXPECT_EQ(story, "click ");
}

}  // namespace
}  // namespace game
