/*
 * Lists the stacks and air places of a money group as fields and stores the number of stacks being
 * collected.
 */
#include "game/store/MoneyGroup.h"

#include "game/store/MoneyStack.h"

namespace game {

engine::FieldList<MoneyGroup> MoneyGroup::Fields() {
  return engine::Fields<&MoneyGroup::moneyStacks, &MoneyGroup::lowAirMoneyTransforms,
                        &MoneyGroup::highAirMoneyTransform>();
}
void MoneyGroup::SendInteractLog() {}
void MoneyGroup::SetCollectingMoneyStackNum(int num) {
  collectingMoneyStackNum = num;
}
engine::SceneObject* MoneyGroup::GetAirMoneyTransform(int) {
  // Null for each index, so callers have to check before using the place.
  return nullptr;
}
void MoneyGroup::ResetRemainAirMoneySlot() {}
void MoneyGroup::OnStart() {}
void MoneyGroup::Spread(int) {}

}  // namespace game
