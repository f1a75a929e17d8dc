/*
 * Runs one car or truck at its place: it drives, shows its order and load, and takes goods when
 * the player enters its area. A feature switch chooses between the lone car, which uses the popup,
 * and the truck, which has its own canvas and timer. The order stays with the manager and is
 * looked up by position, so a place must be set before the display is updated.
 */
#include "game/store/deliveries/CarDeliveryModelController.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Animator.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryModelCanvas.h"
#include "game/store/deliveries/CarDeliveryModelCanvasV2.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Pet.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryModelController> registeredCarDeliveryModelController;

bool IsTruck() {
  return EnableFeatureTable::EnableTruckUpdate();
}

}  // namespace

engine::FieldList<CarDeliveryModelController> CarDeliveryModelController::Fields() {
  using C = CarDeliveryModelController;
  return CharacterController::Fields() +
         engine::Fields<&C::deliveryArea, &C::obstacle, &C::canvas, &C::canvasV2, &C::crates>();
}

void CarDeliveryModelController::OnStart() {
  // UpdateTimerText uses canvasV2 without asking for it, so a lone car must not register.
  if (!IsTruck()) return;
  framework::EventCenter::RegisterEvent<OnCarDeliveryTimerUpdate,
                                        &CarDeliveryModelController::UpdateTimerText>(this);
}

void CarDeliveryModelController::SetPosition(int place) {
  position = place;
  if (canvasV2) canvasV2->Position = place;
}

// ---- on the way

void CarDeliveryModelController::Move(const glm::vec3& place, const std::optional<glm::vec3>& angles,
                                      engine::Callback<> callback) {
  // Move leaves them off. Whoever wants the parked car to take goods and block the way has to
  // enable them again.
  EnableColliders(false);
  StopMoving();  // an earlier way might end meanwhile
  // By then the ground knows that nothing stands here any more.
  framework::SceneObjectApi::DelayFrame(this, 1, [=, this] { MoveCharacter(place, angles, callback); });
}

void CarDeliveryModelController::EnableColliders(bool isEnable) {
  deliveryArea->SetEnabled(isEnable);
  obstacle->SetEnabled(isEnable);
}

// ---- the order above it

void CarDeliveryModelController::SetUpDeliveryUiDisplay() {
  IsTruck() ? canvasV2->InitUi(position) : canvas->SetUpDeliveryUiDisplay();
}

void CarDeliveryModelController::UpdateDeliveryUiDisplay() {
  IsTruck() ? canvasV2->UpdateAmount() : canvas->UpdateDeliveryUiDisplay();
  // The place is used for a lone car too, so position must be valid here in both modes.
  ShowLoad(CarDeliveryManager::Instance()->GetCarDelivery(position)->Needs.CollectedPart());
}

void CarDeliveryModelController::ShowCarExitUi(bool isCompleted) {
  if (IsTruck()) canvasV2->Hide();
  // Trucks show their outcome on the first canvas as well, so they need both.
  canvas->ShowCarExitUi(isCompleted);
  // A car that leaves unserved keeps the crates it already shows.
  if (!isCompleted) return ShowMood("Sulks");
  ShowLoad(1);
  BeGlad();
}

// ---- how it looks and feels

// The last crate comes with the last thing.
void CarDeliveryModelController::ShowLoad(float part) {
  const auto num = static_cast<float>(crates.size());
  // Rounds up, but holds the last crate back until the part reaches 1. With four crates, 0.1 shows
  // one, 0.9 would round up to four and is cut to three, and 1 shows four.
  const float shown = part < 1 ? std::min(std::ceil(part * num), num - 1) : num;
  for (size_t i = 0; i < crates.size(); ++i) crates[i]->SetActive(static_cast<float>(i) < shown);
}

void CarDeliveryModelController::BeGlad() {
  ShowMood("Glad");
}

void CarDeliveryModelController::Call() {
  ShowMood("Calls");
}

void CarDeliveryModelController::ShowMood(std::string_view trigger) {
  if (auto* figure = Owner().FindBelow<engine::Animator>()) figure->SetTrigger(trigger);
}

void CarDeliveryModelController::UpdateTimerText() {
  // A hidden canvas has lost its place, so there is no timer to look up for it.
  if (canvasV2->display->IsActive()) canvasV2->UpdateTimerText();
}

// ---- the player

void CarDeliveryModelController::OnAreaEntered(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  IsPlayerThere = true;
  // Counted before anything is handed over, because TakeGoods tests it and the log on leaving
  // compares it with what is left.
  initNumOnHand = MainPlayerController::Instance()->GetInHandItemNum();
  if (!IsTruck()) {
    CarDeliveryManager::ShowCarDeliveryUI(true);
    CarDeliveryManager::ShowCarDeliveryButton(false, /*onlyTimer=*/true);
  }
  TakeGoods();
}

void CarDeliveryModelController::TakeGoods() {
  CarDeliveryManager& cars = *CarDeliveryManager::Instance();
  const Pet* pet = Pet::Instance();
  // The pet's load counts too, so a player with empty hands can still deliver.
  const bool isAnythingCarried = initNumOnHand > 0 || (pet && pet->ItemNum() > 0);
  if (!isAnythingCarried || cars.IsCompleted(position)) return;
  // The handover must stand first: behind IsTruck() it would be skipped for a lone car. A truck
  // for which it returns true gets no further update of its display.
  const bool isLeaving = cars.GetItemsFromPlayer(position) && IsTruck();
  if (!isLeaving) UpdateDeliveryUiDisplay();
}

void CarDeliveryModelController::OnAreaLeft(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  IsPlayerThere = false;
  if (!IsTruck()) {
    CarDeliveryManager::ShowCarDeliveryUI(false);
    CarDeliveryManager::ShowCarDeliveryButton(true, /*onlyTimer=*/true);
  }
  // Tests and clears the flag in one step, so a visit is logged once at most, and one without a
  // handover not at all.
  if (!std::exchange(IsInteractWithObject, false)) return;
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  Localytics::Log_InteractWithObject("CarDelivery", initNumOnHand,
                                     MainPlayerController::Instance()->GetInHandItemNum(), 0,
                                     engine::Format("{0}_CarDelivery", store), 0, 0, 0);
}

}  // namespace game
