/*
 * Prepares the stack of delivery money under a key that differs by map, and lays each payment on
 * it in a task of its own.
 */
#include "game/store/deliveries/CarDeliveryMoneyTable.h"

#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryMoneyTable> registeredCarDeliveryMoneyTable;

}  // namespace

std::string CarDeliveryMoneyTable::Key() {
  return CAR_DELIVERY_KEY + engine::EnumText(PlayerPrefsProperties::CurrentMap());
}

void CarDeliveryMoneyTable::OnStart() {
  // These three are set before InitTableMoney, so that it already finds them.
  _carMoneyStack->Key = Key();
  _carMoneyStack->RegisterItemName = CAR_DELIVERY_KEY;
  _carMoneyStack->IsCashRegister = false;
  _carMoneyStack->InitTableMoney();
}

void CarDeliveryMoneyTable::HandleDeliveryCompletePayment(int moneyAmount) {
  StartTask(_carMoneyStack->SetMoneyOnTableForResources(moneyAmount, true, true));
}

}  // namespace game
