/*
 * Passes the amount on to the base class, then fills a bar by the share reached: 3 of 4 gives
 * 0.75.
 */
#include "game/store/CarDeliveryNeedUI.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryNeedUI> registered;

}  // namespace

void CarDeliveryNeedUI::SetAmount(int amount) {
  CarDeliveryNeedUiIndicator::SetAmount(amount);
  itemAmountFill->Value = static_cast<float>(amount) / static_cast<float>(fullAmountNeed);
}

}  // namespace game
