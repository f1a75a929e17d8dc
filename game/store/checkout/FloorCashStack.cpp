/*
 * Lays the saved cash out on the piles at the start and saves what is left after each taking,
 * until nothing is left and the object goes.
 */
#include "game/store/checkout/FloorCashStack.h"

#include "game/save/SaveTogether.h"
#include "game/store/StoreProperties.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

const engine::Registered<FloorCashStack> registeredFloorCashStack;

constexpr double kSecondsToGo = 2;

}  // namespace

void FloorCashStack::OnStart() {
  MoneyGroup::OnStart();
  const int saved = PlayerPrefsProperties::ExpansionSugarBoothCash();
  // With the feature switched off the object goes too, but the saved amount isn't touched.
  if (saved == 0 || !EnableFeatureTable::EnableExpansionIncludeSugarBooth()) {
    Owner().Destroy();
  } else {
    SetMoneyOnFloor(saved);
  }
}

void FloorCashStack::SetMoneyOnFloor(int totalMoney) {
  Spread(totalMoney);
  cashAmount = totalMoney;
}

void FloorCashStack::TakeMoneyFromStack(int moneyAmount) {
  totalCollectedMoneyAmount += moneyAmount;
  cashAmount -= moneyAmount;
  SaveProgress();
}

void FloorCashStack::SaveProgress() {
  SaveTogether([this] { PlayerPrefsProperties::ExpansionSugarBoothCash.Set(cashAmount); });
  // The flag lets a later call with nothing left pass without ordering the end again.
  if (cashAmount == 0 && !std::exchange(isGoing_, true)) Owner().DestroyAfter(kSecondsToGo);
}

}  // namespace game
