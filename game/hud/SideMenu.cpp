/*
 * Decides which buttons at the side of the screen are shown, which can be pressed and what they
 * open. One counter of locks governs the whole group: LockMainMenuEvent raises and lowers it, and
 * a press that opens the settings or the upgrades holds one lock until a callback releases it.
 * LockAllButton works on single buttons, apart from that counter. OnStart has to register the
 * events before locks from outside can count.
 */
#include "game/hud/SideMenu.h"

#include "framework/EventCenter.h"
#include "game/hud/UIManager.h"
#include "game/popups/BasePopup.h"
#include "game/progression/UnlockPopups.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/AndroidBackButton.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/stage/SceneLoader.h"
#include "game/start/LevelLoader.h"
#include "game/store/deliveries/CarDeliveryBtnUiV2.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Events.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<SideMenu> registeredSideMenu;

void Log(const std::string& choice) {
  Localytics::Log_InteractWithMenu("other", "mainmenu", choice);
  FirebaseHelper::Instance().LogEvent(choice);
}

}  // namespace

engine::FieldList<SideMenu> SideMenu::Fields() {
  return engine::Fields<&SideMenu::canvasGroup, &SideMenu::settingBtn, &SideMenu::upgradeBtn,
                        &SideMenu::iapBtn, &SideMenu::battlePassBtn, &SideMenu::upgradeRedDot,
                        &SideMenu::carDeliveryBtn, &SideMenu::carExitTimerText, &SideMenu::carDeliveryRedDot,
                        &SideMenu::carDeliveryBtnV2, &SideMenu::overworldBtn, &SideMenu::overworldRedDot>();
}

engine::HandlerList SideMenu::Handlers() {
  return engine::Handlers<&SideMenu::OnSettingsButtonClicked, &SideMenu::OnUpgradingButtonClicked,
                          &SideMenu::OnCarDeliveryButtonClicked, &SideMenu::EnterOverWorldMap>();
}

void SideMenu::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &SideMenu::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &SideMenu::OnLeaveOverworld>(this);
  EventCenter::RegisterEvent<LockMainMenuEvent, &SideMenu::OnLockMainMenu>(this);
  EventCenter::RegisterEvent<OnPopupRequestedTwiceEvent, &SideMenu::CheckIfUnlockMenu>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &SideMenu::OnOverworldLoaded>(this);
  EventCenter::RegisterEvent<OnCommercialBreakShowEvent, &SideMenu::OnCommercialBreakShow>(this);
  EventCenter::RegisterEvent<OnCommercialBreakHideEvent, &SideMenu::OnCommercialBreakHide>(this);
  EventCenter::RegisterEvent<OnMapInitializedEvent, &SideMenu::UpdateUpgradeButtonVisibility>(this);
  EventCenter::RegisterEvent<OnCarDeliveryTimerUpdate, &SideMenu::UpdateCarDeliveryTimerText>(this);
}

void SideMenu::Init() {
  if (auto* back = Find<AndroidBackButton>()) back->SetBackCallback(&SideMenu::AskToQuit);
  UpdateUpgradeButtonVisibility();
  UpdateOverworldButton();
  ShowCarDeliveryButton(false, false, true);
}

// ---- what is pressed

void SideMenu::OnSettingsButtonClicked() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  LockMenuByPressButton(true);
  BasePopup::StampClickOpenTime();
  // The same release is handed over twice, and whichever call comes first takes effect: after it
  // isPressed is false, and the second changes nothing.
  UIManager::Instance()->OpenPopUp(PopUpType::Settings, CheckIfUnlockMenuLater(), CheckIfUnlockMenuLater());
  Log("open_settings");
}

void SideMenu::OnUpgradingButtonClicked() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  LockMenuByPressButton(true);
  // What follows the closing is settled now, at the press, and not when the panel closes. The lock
  // of the press is let go before next runs, so the following popup doesn't start with that lock
  // still held.
  const engine::Callback<> onClose(this, [this, next = AfterUpgrades()] {
    CheckIfUnlockMenu();
    next();
  });
  UIManager::Instance()->OpenUpgradePanel(CheckIfUnlockMenuLater(), onClose);
  Log("open_upgrade_panel");
}

void SideMenu::OnCarDeliveryButtonClicked() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  UIManager::Instance()->ShowCarDeliveryUI(true);
  Log("open_car_delivery");
}

void SideMenu::EnterOverWorldMap() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  SceneLoader::Instance().LoadScene(LoadSceneType::Overworld, true);
  Log("enter_overworld_map");
}

void SideMenu::AskToQuit() {
  FirebaseHelper::Instance().LogEvent("open_quitgame");
  UIManager::Instance()->OpenPopUp(PopUpType::Quit);
}

// The player was sent there by a row of popups, which goes on.
engine::Callback<> SideMenu::AfterUpgrades() const {
  const LevelLoader* start = LevelLoader::Instance();
  // The row of popups at the start comes before the one for unlocks, so only one of the two events
  // is posted. With neither under way the callback is empty.
  if (start && start->IsShowingPopupAtStart()) {
    return {this, [] { EventCenter::PostEvent<CheckIfShowPopupEvent>(); }};
  }
  const UnlockPopups* popups = UnlockPopups::Instance();
  if (!popups || !popups->IsStartUpgradeTutorial) return {};
  return {this, [] { EventCenter::PostEvent<CheckIfShowUnlockPopupEvent>(); }};
}

// ---- locks

void SideMenu::LockMainMenu(bool isLock) {
  // Locks are counted so that one holder can't free the menu for another: lock, lock, unlock
  // leaves 1, and the group stays off until the next unlock. One unlock too many stops at 0; at -1
  // it would cancel out the next lock.
  lockMainMenuEventNum = std::max(0, lockMainMenuEventNum + (isLock ? 1 : -1));
  canvasGroup->Interactable = lockMainMenuEventNum == 0;
}

void SideMenu::OnLockMainMenu(LockMainMenuEvent& event) {
  LockMainMenu(event.IsLock);
}

void SideMenu::LockMenuByPressButton(bool isLock) {
  // The exchange yields the former state, so a press holds at most one lock, and a release without
  // a press leaves the locks of others alone.
  if (std::exchange(isPressed, isLock) != isLock) LockMainMenu(isLock);
}

engine::Callback<> SideMenu::CheckIfUnlockMenuLater() {
  return engine::Callback<>::To<&SideMenu::CheckIfUnlockMenu>(this);
}

void SideMenu::CheckIfUnlockMenu() {
  LockMenuByPressButton(false);
}

void SideMenu::HideForBreak(bool isHidden) {
  canvasGroup->Alpha = isHidden ? 0 : 1;
  // Goes by way of the event, which comes back to this menu through OnLockMainMenu and is counted
  // there. Each hiding therefore needs its showing, or a lock is left over.
  EventCenter::PostEvent(LockMainMenuEvent{.IsLock = isHidden});
}

void SideMenu::LockAllButton(bool isLocked, PopUpType except) {
  const auto set = [&](const engine::Ref<engine::Button>& button, PopUpType opens) {
    // Buttons that aren't set are passed over. When unlocking, the others are all freed, whatever
    // `except` says.
    if (button) button->Interactable = !isLocked || opens == except;
  };
  set(settingBtn, PopUpType::Settings);
  set(upgradeBtn, PopUpType::Upgrade);
  set(iapBtn, PopUpType::IapStore);
  set(battlePassBtn, PopUpType::BattlePass);
  set(overworldBtn, PopUpType::Invalid);
  set(carDeliveryBtn, PopUpType::CarDelivery);
  // The upgrade button may be hidden by UpdateUpgradeButtonVisibility just when it is the one to
  // be pressed, so it is shown here regardless.
  if (isLocked && except == PopUpType::Upgrade) upgradeBtn->Owner().SetActive(true);
}

// ---- which buttons there are

void SideMenu::UpdateUpgradeButtonVisibility() {
  const HRSystemManager& office = HRSystemManager::Instance();
  // Where the store has the HR system, its room must exist; elsewhere the saved stack upgrade
  // level must be at least 1. The feature switch can still hide the button in both cases.
  const bool isSoldHere = office.IsCurrStoreEnableHRSystem()
                              ? static_cast<bool>(office.HRRoom)
                              : PlayerPrefsProperties::PlayerStackUpgradeLevel() > 0;
  upgradeBtn->Owner().SetActive(isSoldHere && EnableFeatureTable::EnableNewOnboradingToggle());
  if (auto* interface = UIManager::Instance()) interface->SetupSoftCurrencyIcon();
}

bool SideMenu::IsUpgradeButtonShown() const {
  return upgradeBtn->Owner().IsActiveSelf();
}

void SideMenu::ShowUpgradeButtonRedDot(bool isShown) {
  upgradeRedDot->SetActive(isShown);
}

// ---- the way to the other stores

void SideMenu::UpdateOverworldButton() {
  const bool isOpen = !EnableFeatureTable::EnableTownMapAfterUnlockStore2() ||
                      Contains(PlayerPrefsProperties::UnlockedMaps(), MapName::Map2_Bakery);
  overworldBtn->Owner().SetActive(isOpen);
  overworldRedDot->SetActive(PlayerPrefsProperties::UnlockingStore() != MapName::None);
}

void SideMenu::ShowOverworldButton() {
  overworldBtn->Owner().SetActive(true);
}

// ---- the car that waits for goods

void SideMenu::ShowCarDeliveryButton(bool showing, bool onlyTimer, bool refreshMenu) {
  const bool isTruck = EnableFeatureTable::EnableTruckUpdate();
  const auto* cars = CarDeliveryManager::Instance();
  // With `showing` false, `onlyTimer` decides whether the older button goes too or just its timer;
  // with `showing` true it makes no difference. For a truck the older button and timer stay off,
  // and the V2 button appears instead if there is a manager and the current delivery isn't
  // visible.
  if (showing || !onlyTimer) carDeliveryBtn->Owner().SetActive(showing && !isTruck);
  carExitTimerText->Owner().SetActive(showing && !isTruck);
  carDeliveryBtnV2->Owner().SetActive(showing && isTruck && cars && !cars->IsCurrentCarDeliveryVisible());
  if (showing) isTruck ? UpdateCarDeliveryUi() : UpdateCarDeliveryRedDot();
  if (refreshMenu) RefreshRightSideLayout();
}

void SideMenu::UpdateCarDeliveryUi() {
  carDeliveryBtnV2->UpdateUi();
}

void SideMenu::UpdateCarDeliveryRedDot() {
  const auto* cars = CarDeliveryManager::Instance();
  // Lit for a completed order, and for an active one as long as the popup hasn't been opened.
  // Without a manager or an active delivery it is off.
  carDeliveryRedDot->SetActive(cars && cars->IsCarDeliveryActive() &&
                               (cars->IsCompleted(-1) || !CarDeliveryManager::popupHasBeenOpened()));
}

void SideMenu::UpdateCarDeliveryTimerText() {
  const std::string text = CarDeliveryManager::Instance()->GetCarExitTimerText(-1);
  EnableFeatureTable::EnableTruckUpdate() ? carDeliveryBtnV2->UpdateTimerText(text)
                                          : void(carExitTimerText->Text = text);
}

void SideMenu::OnEnterOverworld() {
  ShowCarDeliveryButton(false, false, false);
  settingBtn->Owner().SetActive(false);
  overworldBtn->Owner().SetActive(false);
  upgradeBtn->Owner().SetActive(false);
}

void SideMenu::OnOverworldLoaded() {
  // Drops whatever locks are still held from before the map was loaded. A release that comes late
  // for one of them does no harm to an empty counter, since LockMainMenu stops at 0.
  lockMainMenuEventNum = 0;
  canvasGroup->Interactable = true;
}

void SideMenu::OnLeaveOverworld() {
  settingBtn->Owner().SetActive(true);
  UpdateOverworldButton();
  UpdateUpgradeButtonVisibility();
}

}  // namespace game
