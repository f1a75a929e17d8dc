/*
 * Fills a truck's sign with the order and the exit time that the manager holds for its place, and
 * reports back whether the truck is on the screen. Position is the key to all of this, so InitUi
 * stores it before it updates anything.
 */
#include "game/store/deliveries/CarDeliveryModelCanvasV2.h"

#include "game/store/deliveries/CarDeliveryManager.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryModelCanvasV2> registeredCarDeliveryModelCanvasV2;

}  // namespace

void CarDeliveryModelCanvasV2::InitUi(int position) {
  Position = position;
  UpdateAmount();
  UpdateTimerText();
  display->SetActive(true);
}

void CarDeliveryModelCanvasV2::UpdateAmount() {
  ShowOrder(CarDeliveryManager::Instance()->GetCarDelivery(Position)->Needs);
}

void CarDeliveryModelCanvasV2::UpdateTimerText() {
  TruckOrderUi::UpdateTimerText(CarDeliveryManager::Instance()->GetCarExitTimerText(Position));
}

void CarDeliveryModelCanvasV2::Hide() {
  display->SetActive(false);
  // With -1, later visibility callbacks no longer report for a place that another truck may have
  // taken.
  Position = -1;
}

void CarDeliveryModelCanvasV2::SetIsVisible(bool isVisible) const {
  auto* cars = CarDeliveryManager::Instance();
  if (cars && Position >= 0) cars->SetIsVisible(Position, isVisible);
}

}  // namespace game
