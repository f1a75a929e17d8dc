/*
 * Offers the way to a machine in the side menu and writes on the button what the machine gives.
 * The status event sets isReady and refreshes the menu, which asks IsShown; opening the entry
 * calls WalkThere. The component itself has no part in that and just fills in the amounts.
 */
#include "game/boosts/ATMReminder.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/boosts/AtmManager.h"
#include "game/boosts/BoostsEvents.h"
#include "game/boosts/LEAtmAds.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/SideMenu.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

const engine::Registered<ATMReminder> registeredATMReminder;

}  // namespace

engine::FieldList<ATMReminder> ATMReminder::Fields() {
  return engine::Fields<&ATMReminder::moneyButton, &ATMReminder::energyButton, &ATMReminder::rewardMoneyText,
                        &ATMReminder::rewardEnergyText>();
}

// A larger store has richer machines.
void ATMReminder::OnStart() {
  // For a change while the button is visible; OnEnabled takes care of those that came before.
  framework::EventCenter::RegisterEvent<OnAtmRewardMoneyUpdated, &ATMReminder::ShowReward>(this);
}

void ATMReminder::ShowReward() {
  const bool isEvent = SceneLoader::IsLiveEventLevel();
  moneyButton->SetActive(!isEvent);
  energyButton->SetActive(isEvent);
  rewardMoneyText->Text = engine::Format("{0:N0}", AtmRewardMoney());
  rewardEnergyText->Text = std::to_string(GameConfigTable::LiveEventEnergyRvRewardAmount());
}

// ---- when it is there

namespace {

// Not a field of the button, since it decides whether the menu has one at all.
engine::PerRun<bool> isReady;

bool IsPlayerIn() {
  // Looked for before TargetAtm is read, so that the answer isn't about one found earlier. There
  // may be none, and no event machine either.
  AtmManager::Instance().FindTargetAtm();
  const AtmAds* atm = AtmManager::Instance().TargetAtm();
  const LEAtmAds* eventAtm = LEAtmAds::Instance();
  return (atm && atm->IsPlayerIn()) || (eventAtm && eventAtm->IsPlayerIn());
}

bool IsShown() {
  return EnableFeatureTable::EnableATMReadyButton() && *isReady;
}

void WalkThere(engine::Callback<> onShow, engine::Callback<>) {
  MainPlayerController* player = MainPlayerController::Instance();
  if (player && !IsPlayerIn()) player->AutoPathToAtm();
  // Called in any case, even if he is there already or there is no player to send.
  onShow();
}

void OnStatus(OnATMStatusUpdateEvent& event) {
  *isReady = event.IsActive;
  // After isReady is set, because IsShown reads it.
  SideMenu::Refresh();
}
// Readiness ends with the store; in the next one it takes a new event.
void Leave() {
  *isReady = false;
}

const MenuEntry atmEntry{
    {.name = "Atm", .order = 82, .isShown = &IsShown, .open = &WalkThere, .logName = "walk_to_atm"}};
const framework::Hears<OnATMStatusUpdateEvent, &OnStatus> hearsStatus;
const framework::Hears<OnLeaveOverWorldEvent, &Leave> hearsLeaving;

}  // namespace

}  // namespace game
