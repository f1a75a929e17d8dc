/*
 * Decides when the side menu offers the car or the truck, and writes the time that is left. Show
 * stores two flags, has the menu refreshed and posts an event on which CarExitTimer redraws
 * itself. The menu entries hold functions that work out their state from these flags and from the
 * delivery manager. Many of these check for a manager first, as there may be none.
 */
#include "game/store/deliveries/CarDeliveryMenu.h"

#include "engine/motion/Animator.h"
#include "framework/EventCenter.h"
#include "game/growth/OwnedNodes.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Reminder.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

const engine::Registered<CarExitTimer> registeredCarExitTimer;

// Two flags, because the button can stay while its time is hidden.
struct State {
  bool isButtonShown = false;
  bool isTimerShown = false;
};
engine::PerRun<State> state;

bool IsCarThere() {
  return state->isButtonShown && !EnableFeatureTable::EnableTruckUpdate();
}
// Follows the timer's flag, not the button's, and holds only while the first truck is out of the
// player's sight.
bool IsTruckOutOfSight() {
  const auto* cars = CarDeliveryManager::Instance();
  return state->isTimerShown && EnableFeatureTable::EnableTruckUpdate() && cars &&
         !cars->IsCurrentCarDeliveryVisible();
}
// The popup flag is static and says nothing about a car being there, so that is asked first.
bool IsOrderUnseen() {
  const auto* cars = CarDeliveryManager::Instance();
  return cars && cars->IsCarDeliveryActive() && !CarDeliveryManager::popupHasBeenOpened();
}
bool IsOrderComplete() {
  const auto* cars = CarDeliveryManager::Instance();
  return cars && cars->IsCarDeliveryActive() && cars->IsCompleted(-1);
}
void Open(engine::Callback<> onShow, engine::Callback<>) {
  UIManager::Instance()->ShowCarDeliveryUI(true);
  if (auto* cars = CarDeliveryManager::Instance()) cars->LeadThroughOrder();
  onShow();
}
void Leave() {
  *state = {};
}

const MenuEntry carEntry{{.name = "Car",
                          .opens = PopUpType::CarDelivery,
                          .order = 80,
                          .isShown = &IsCarThere,
                          .hasNews = &IsOrderUnseen,
                          .hasGift = &IsOrderComplete,
                          .open = &Open,
                          .logName = "open_car_delivery",
                          .isMilestone = true}};
// Never shown together with carEntry, as their conditions need opposite settings of
// EnableTruckUpdate.
const MenuEntry truckEntry{{.name = "Truck", .order = 81, .isShown = &IsTruckOutOfSight}};
const framework::Hears<OnEnterOverWorldEvent, &Leave> leaves;

// A map without an unlock node in the table is never due.
bool AreOrdersUnlocked(engine::DateTime) {
  const auto* node = CarDeliveryConfigTable::UnlockNodeKeys().Find(PlayerPrefsProperties::CurrentMap());
  return node && OwnedNodes::IsNodeUnlocked(*node);
}
// Sends nothing while a car is already there, so following the reminder doesn't add a second one.
void SendCar(bool) {
  auto* cars = CarDeliveryManager::Instance();
  if (cars && !cars->IsCarDeliveryActive()) cars->SendCarDeliveryImmediate();
}
const Reminder ordersReminder{{.tag = "PickupOrders",
                               .text = "PickupOrders_PushNotification",
                               .days = {kSunday, kThursday},
                               .isDue = &AreOrdersUnlocked,
                               .follow = &SendCar}};

}  // namespace

// Showing sets both flags, whatever onlyTimer says. Show(false, true) hides the time alone,
// Show(false, false) the button too. The flags must be set before the refresh and the event, whose
// listeners read them.
void CarDeliveryMenu::Show(bool isShown, bool onlyTimer) {
  if (isShown || !onlyTimer) state->isButtonShown = isShown;
  state->isTimerShown = isShown;
  SideMenu::Refresh();
  framework::EventCenter::PostEvent<OnCarDeliveryTimerUpdate>();
}

void CarExitTimer::OnCreated() {
  framework::EventCenter::RegisterEvent<OnCarDeliveryTimerUpdate, &CarExitTimer::Update>(this);
}

void CarExitTimer::Update() {
  text->Owner().SetActive(state->isTimerShown);
  Write(*text);
}

// Without a car the label keeps its last text and colour.
void CarExitTimer::Write(engine::Label& text) {
  constexpr engine::Color kCalm{0.29f, 0.23f, 0.27f};
  constexpr engine::Color kUrgent{0.88f, 0.22f, 0.29f};
  const auto* cars = CarDeliveryManager::Instance();
  if (!cars || !cars->IsCarDeliveryActive()) return;
  const bool isUrgent = cars->IsCurrentCarInHurry();
  text.Text = cars->GetCarExitTimerText(-1);
  text.Tint = isUrgent ? kUrgent : kCalm;
  // The animator is optional; without one, the colour alone shows the hurry.
  auto* plate = text.Find<engine::Animator>();
  if (isUrgent && plate) plate->Play("Bump");
}

}  // namespace game
