#pragma once

#include <vector>

#include "engine/scene/Assets.h"
#include "engine/ui/Group.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/MenuLock.h"
#include "game/stage/MainMenuButton.h"
#include "game/stage/MonoInstance.h"

namespace game {

struct LockMainMenuEvent;

// The buttons at the side of the screen, as the features describe theirs (MenuEntry). Whoever needs the
// player's attention locks them all by a MenuLock.
class SideMenu : public MonoInstance<SideMenu> {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::SceneObject> left;
  engine::Ref<engine::SceneObject> right;

  static auto Fields() { return engine::Fields<&SideMenu::canvasGroup, &SideMenu::left, &SideMenu::right>(); }

  // Something has changed that buttons or their red dots depend on. They are looked at once a second anyway.
  static void Refresh();
  // None while it isn't there.
  engine::Button* Find(PopUpType opens) const;
  bool IsShown(PopUpType opens) const;
  // All others are locked.
  bool IsPointedAt(PopUpType opens) const { return onlyOne_ == opens; }
  // All but the one that opens `except`, while a tutorial points at it.
  void LockAllButton(bool isLocked, PopUpType except);

  void OnCreated() override;
  void OnStart() override;

 private:
  struct Placed {
    MenuButton button;
    engine::Ref<engine::Button> widget;
    engine::Ref<engine::SceneObject> redMark;
    engine::Ref<engine::SceneObject> dot;

    // Tells whether it is the red one, which many at once would only make noise of.
    bool ShowMark(bool mayBeRed) const;
  };

  void Place(const MenuButton& button);
  engine::FrameTask Watch();
  void RefreshAll();
  std::string TellRedMarks() const;
  void Press(const MenuButton& button);

  void LockMainMenu(bool isLock);
  void UpdateLock();
  // From the press of a button until its popup is there, or can't be had.
  void LockMenuByPressButton(bool isLock);
  engine::Callback<> CheckIfUnlockMenuLater();
  void CheckIfUnlockMenu() { LockMenuByPressButton(false); }
  void OnLockMainMenu(LockMainMenuEvent& event);
  void OnEnterOverworld() { SetOverworld(true); }
  void OnLeaveOverworld() { SetOverworld(false); }
  void SetOverworld(bool isThere);
  void OnOverworldLoaded();
  // A break for a video takes the menu out of sight.
  void OnCommercialBreakShow() { HideForBreak(true); }
  void OnCommercialBreakHide() { HideForBreak(false); }
  void HideForBreak(bool isHidden);
  void OnBack();

  std::vector<Placed> buttons_;
  std::optional<PopUpType> onlyOne_;  // can be pressed
  int lockMainMenuEventNum = 0;
  MenuLock breakLock_;
  bool isPressed = false;
  bool isOverworld = false;
};

}  // namespace game
