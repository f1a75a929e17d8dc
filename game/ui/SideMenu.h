#pragma once

#include "engine/ui/Button.h"
#include "game/terms/PopUpType.h"

namespace game {

// The buttons at the side of the screen.
class SideMenu : public engine::Component {
 public:
  engine::Ref<engine::Button> settingBtn;
  engine::Ref<engine::Button> iapBtn;
  engine::Ref<engine::Button> battlePassBtn;

  static auto Fields() {
    return engine::Fields<&SideMenu::settingBtn, &SideMenu::iapBtn, &SideMenu::battlePassBtn>();
  }
  static engine::HandlerList Handlers() { return engine::Handlers<&SideMenu::OnSettingsButtonClicked>(); }

  void OnSettingsButtonClicked();
  void OpenRollingOfferPopUp() {}

  // Buttons that come with what the player unlocks, and the red dots on them.
  void Init() {}
  void OnServerTimeSynced() {}
  void ShowUpgradeButton() {}
  void ShowOverworldButton() {}
  void UnlockLeaderboard() {}
  void UpdateRollingOfferButton() {}
  void UpdateDailySpinButton() {}
  void UpdateBattlepassBtn() {}
  void UpdateNoAdsGroup() {}
  void ShowUpgradeButtonRedDot(bool /*isShown*/) {}
  // Off only when there is nothing new left to try on.
  void UpdatecustomizationRedDot(bool /*isOn*/) {}

  // All but the one that opens `except`, while a tutorial points at it.
  void LockAllButton(bool isLocked, PopUpType except);
};

}  // namespace game
