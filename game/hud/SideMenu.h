#pragma once

#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/stage/MainMenuButton.h"
#include "game/terms/PopUpType.h"

namespace game {

class CarDeliveryBtnUiV2;
struct LockMainMenuEvent;

// The buttons at the side of the screen. Whoever needs the player's attention locks them all by
// LockMainMenuEvent, and lets go of them by the same.
class SideMenu : public engine::Component {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Button> settingBtn;
  engine::Ref<engine::Button> upgradeBtn;
  engine::Ref<engine::Button> iapBtn;
  engine::Ref<engine::Button> battlePassBtn;
  engine::Ref<engine::Button> overworldBtn;
  engine::Ref<engine::SceneObject> upgradeRedDot;
  engine::Ref<engine::SceneObject> overworldRedDot;  // a store there is being unlocked
  // The car that waits for goods; as a truck it shows its order there.
  engine::Ref<engine::Button> carDeliveryBtn;
  engine::Ref<engine::Label> carExitTimerText;
  engine::Ref<engine::SceneObject> carDeliveryRedDot;
  engine::Ref<CarDeliveryBtnUiV2> carDeliveryBtnV2;

  static engine::FieldList<SideMenu> Fields();
  static engine::HandlerList Handlers();

  void OnSettingsButtonClicked();
  void OnUpgradingButtonClicked();
  void OnCarDeliveryButtonClicked();
  void EnterOverWorldMap();
  void OpenRollingOfferPopUp() {}

  // Buttons that come with what the player unlocks, and the red dots on them.
  void Init();
  void OnServerTimeSynced() {}
  // Upgrades are sold from the first one on, or once the store's office is there.
  void UpdateUpgradeButtonVisibility();
  bool IsUpgradeButtonShown() const;
  void ShowOverworldButton();
  void UnlockLeaderboard() {}
  void UpdateRollingOfferButton() {}
  void UpdateDailySpinButton() {}
  void UpdateBattlepassBtn() {}
  void UpdateNoAdsGroup() {}
  void ShowUpgradeButtonRedDot(bool isShown);
  // Off only when there is nothing new left to try on.
  void UpdatecustomizationRedDot(bool /*isOn*/) {}

  // Without its button, `onlyTimer` still leaves that as it is.
  void ShowCarDeliveryButton(bool showing, bool onlyTimer, bool refreshMenu);
  void UpdateCarDeliveryUi();
  void UpdateCarDeliveryRedDot();
  void RefreshRightSideLayout() {}

  // All but the one that opens `except`, while a tutorial points at it.
  void LockAllButton(bool isLocked, PopUpType except);

  void OnStart() override;

 private:
  void LockMainMenu(bool isLock);
  // From the press of a button until its popup is there, or can't be had.
  void LockMenuByPressButton(bool isLock);
  engine::Callback<> CheckIfUnlockMenuLater();
  void CheckIfUnlockMenu();
  void OnLockMainMenu(LockMainMenuEvent& event);
  void OnEnterOverworld();
  void OnOverworldLoaded();
  void OnLeaveOverworld();
  void UpdateOverworldButton();
  // A break for a video takes the menu out of sight.
  void OnCommercialBreakShow() { HideForBreak(true); }
  void OnCommercialBreakHide() { HideForBreak(false); }
  void HideForBreak(bool isHidden);
  static void AskToQuit();
  void UpdateCarDeliveryTimerText();
  engine::Callback<> AfterUpgrades() const;

  int lockMainMenuEventNum = 0;
  bool isPressed = false;
};

}  // namespace game
