/*
 * Stores the money on the floor as a total: SetMoneyOnFloor replaces cashAmount and does not add
 * to it.
 */
#include "game/store/FloorCashStack.h"

namespace game {

namespace {
const engine::Registered<FloorCashStack> registered;
}
void FloorCashStack::SetMoneyOnFloor(int totalMoney) {
  cashAmount = totalMoney;
}
void FloorCashStack::SaveProgress() {}
void FloorCashStack::TakeMoneyFromStack(int) {}
void FloorCashStack::OnStart() {}

}  // namespace game
