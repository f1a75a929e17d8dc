/*
 * Lists the two fields of a pile and accepts money without counting it, so the amount given is
 * zero.
 */
#include "game/store/MoneyStack.h"

#include "game/store/DynaMoney.h"

namespace game {

namespace {
const engine::Registered<MoneyStack> registered;
}
engine::FieldList<MoneyStack> MoneyStack::Fields() {
  return engine::Fields<&MoneyStack::dynaMoney, &MoneyStack::moneyFlyToAirCurve>();
}
void MoneyStack::Init(MoneyGroup&, int) {}
void MoneyStack::Push(int) {}
int MoneyStack::CurrMoney() const {
  return 0;
}

}  // namespace game
