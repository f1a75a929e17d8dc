/*
 * Adds a bar to the row's text, filled by the share that has come: 2 of 6 gives 0.33.
 */
#include "game/store/deliveries/CarDeliveryNeedUI.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryNeedUI> registeredCarDeliveryNeedUI;

}  // namespace

void CarDeliveryNeedUI::SetAmount(int amount) {
  CarDeliveryNeedUiIndicator::SetAmount(amount);
  itemAmountFill->Value = static_cast<float>(amount) / static_cast<float>(fullAmountNeed);
}

}  // namespace game
