/*
 * Switches the display that a single car carries between its order and the outcome of the visit.
 * Setup fits the grid and the rows to the order and ends with the update, which can be repeated
 * alone when amounts change. Both fetch the order afresh and read it directly, so there must be a
 * current one when they are called.
 */
#include "game/store/deliveries/CarDeliveryModelCanvas.h"

#include "game/store/deliveries/CarDeliveryManager.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryModelCanvas> registeredCarDeliveryModelCanvas;

}  // namespace

void CarDeliveryModelCanvas::SetUpDeliveryUiDisplay() {
  const auto* order = CarDeliveryManager::Instance()->CurrentCarDeliveryNeeds();
  needUisLayoutGroup->Columns = order->deliveryNeeds.size() == 1 ? 1 : 2;
  deliveryUiDisplay->SetActive(true);
  for (size_t i = 0; i < customerNeedUIs.size(); ++i) {
    // Rows past the end of the order go off, so two needs on four rows leave the last two dark.
    customerNeedUIs[i]->needRootObject->SetActive(i < order->deliveryNeeds.size());
  }
  UpdateDeliveryUiDisplay();
}

void CarDeliveryModelCanvas::UpdateDeliveryUiDisplay() {
  const auto* order = CarDeliveryManager::Instance()->CurrentCarDeliveryNeeds();
  for (size_t i = 0; i < std::min(customerNeedUIs.size(), order->deliveryNeeds.size()); ++i) {
    customerNeedUIs[i]->ShowNeed(order->deliveryNeeds[i]);
  }
}

void CarDeliveryModelCanvas::ShowCarExitUi(bool isCompleted) {
  happyObject->SetActive(isCompleted);
  lateObject->SetActive(!isCompleted);
  CloseDeliveryUiDisplay();
}

void CarDeliveryModelCanvas::CloseDeliveryUiDisplay() {
  deliveryUiDisplay->SetActive(false);
}

}  // namespace game
