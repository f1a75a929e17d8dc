/*
 * Runs the back button in a small scene of its own and drives it by the events that popups post.
 * What it asks to be closed is caught by a listener and returned by Press, so the tests read as a
 * sequence of openings, closings and presses. The last test uses real LargePopup components and
 * checks the count that they share.
 */
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/popups/LargePopup.h"
#include "game/popups/MainMenuBackButton.h"
#include "game/popups/PopupEvents.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

class MainMenuBackButtonTest : public framework::FrameworkTest {
 protected:
  MainMenuBackButtonTest() {
    Start();
    // The inner object starts off, which the first check of IsShown relies on.
    back = engine::Blueprint::Parse(
               "object Back\n  Canvas\n  MainMenuBackButton button=Button\n  object Button off\n    Button\n",
               "back")
               ->Copy()
               .Find<MainMenuBackButton>();
    // Lets OnStart run, which registers the handlers; events posted earlier would not be heard.
    RunFrames();
    EventCenter::RegisterEvent<OnClickPopupBackButton>(
        {back.Get(), [this](OnClickPopupBackButton& event) { asked = event.PopupType; }});
  }
  // Which popup is asked to close; Invalid for none.
  PopUpType Press() {
    // Cleared first, or a press that asks nobody would return the answer of the one before.
    asked = PopUpType::Invalid;
    back->OnClickButton();
    return asked;
  }
  static void Show(PopUpType popup, bool isVisible = true) {
    EventCenter::PostEvent(SetMenuBackButtonVisibleEvent{.IsVisible = isVisible, .PopupType = popup});
  }
  bool IsShown() const { return back->button->Owner().IsActive(); }

  engine::Ref<MainMenuBackButton> back;

 private:
  PopUpType asked = PopUpType::Invalid;
};

TEST_F(MainMenuBackButtonTest, ClosesThePopupsThatUseItFromTheTop) {
  EXPECT_FALSE(IsShown());
  Show(PopUpType::Customization);
  Show(PopUpType::IapStore);
  // The second opening adds no second entry, so a single closing is enough to bring Customization
  // back to the top.
  Show(PopUpType::IapStore);
  EXPECT_EQ(Press(), PopUpType::IapStore);
  Show(PopUpType::Customization, false);  // not on top: it stays
  EXPECT_EQ(Press(), PopUpType::IapStore);
  Show(PopUpType::IapStore, false);
  EXPECT_EQ(Press(), PopUpType::Customization);
  Show(PopUpType::Customization, false);
  EXPECT_EQ(Press(), PopUpType::Invalid);
  EXPECT_FALSE(IsShown());
}

TEST_F(MainMenuBackButtonTest, RestsWhileAnythingLiesOverItsPopup) {
  Show(PopUpType::Customization);
  back->SetInteractability(false);
  // Two covers count 2, and one removal leaves 1, which still blocks. The last removal below finds
  // 0 and must not go under it.
  back->SetInteractability(false);
  back->SetInteractability(true);
  EXPECT_FALSE(back->button->Interactable);
  back->SetInteractability(true);
  back->SetInteractability(true);
  EXPECT_TRUE(back->button->Interactable);
}

TEST_F(MainMenuBackButtonTest, RestsWhilePopupsAreBlocked) {
  Show(PopUpType::IapStore);
  EventCenter::PostEvent(SetPopupCanvasInteractableEvent{.IsInteractable = false});
  EXPECT_FALSE(back->button->Interactable);
  EventCenter::PostEvent<OnHidePopupEvent>();  // and whoever blocked them with it
  EXPECT_TRUE(back->button->Interactable);
}

TEST_F(MainMenuBackButtonTest, TheGameIsCoveredUntilTheLastLargePopupHasGone) {
  bool isCovered = false;
  EventCenter::RegisterEvent<UpdateFullScreenVisibleEvent>(
      {back.Get(), [&](UpdateFullScreenVisibleEvent& event) { isCovered = event.IsVisible; }});
  auto& wardrobe = engine::SceneObject::Create("Wardrobe").Add<LargePopup>();
  auto& shop = engine::SceneObject::Create("Shop").Add<LargePopup>();
  // Leaves 1 of 2, so the event must still say that the game is covered.
  shop.Owner().SetActive(false);
  EXPECT_TRUE(isCovered);
  wardrobe.Owner().SetActive(false);
  EXPECT_FALSE(isCovered);
}

}  // namespace
}  // namespace game
