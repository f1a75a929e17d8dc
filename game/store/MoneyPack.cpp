/*
 * Stores the total of the money on a table; the customer count is zero and the task for adding
 * money ends at once.
 */
#include "game/store/MoneyPack.h"

#include "game/store/CashRegister.h"
#include "game/store/FoodCounter.h"

namespace game {

namespace {
const engine::Registered<MoneyPack> registered;
}
engine::FieldList<MoneyPack> MoneyPack::Fields() {
  // This function hides the base class's one, so the fields of MoneyGroup have to be added
  // explicitly.
  return MoneyGroup::Fields() +
         engine::Fields<&MoneyPack::foodCounter, &MoneyPack::cashRegister, &MoneyPack::animateThingInterval,
                        &MoneyPack::valuePerMoneyItem>();
}
void MoneyPack::InitTableMoney() {}
void MoneyPack::InitSetMoneyOnTable(int totalMoney) {
  onTableMoney = totalMoney;
}
engine::FrameTask MoneyPack::SetMoneyOnTableForResources(int, bool, bool) {
  co_return;
}
int MoneyPack::CustomerNum() const {
  return 0;
}
void MoneyPack::TakeMoneyFromStack(int) {}
void MoneyPack::Remember() {}

}  // namespace game
