/*
 * Opens the settings from a side button, and can lock the side buttons with one exception.
 */
#include "game/ui/SideMenu.h"

#include "framework/EventCenter.h"
#include "game/shell/UIManager.h"
#include "game/terms/Events.h"
#include "game/ui/BasePopup.h"

namespace game {
namespace {

const engine::Registered<SideMenu> registered;

}  // namespace

void SideMenu::OnSettingsButtonClicked() {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::Settings);
}

void SideMenu::LockAllButton(bool isLocked, PopUpType except) {
  const auto set = [&](const engine::Ref<engine::Button>& button, PopUpType opens) {
    // Locked with `except` as Settings, only settingBtn stays usable; unlocked, all three are,
    // whatever `except` says.
    if (button) button->Interactable = !isLocked || opens == except;
  };
  set(settingBtn, PopUpType::Settings);
  set(iapBtn, PopUpType::IapStore);
  set(battlePassBtn, PopUpType::BattlePass);
}

}  // namespace game
