/*
 * Keeps the total on a table in step with the save and lets paid bills appear on the piles one
 * after another. The station sets the key, then InitTableMoney shares the saved total out. A
 * payment raises and saves the total first and fills the piles over the next frames, so meanwhile
 * the total can be ahead of them. Taking lowers the total, saves it again and adds to the sum that
 * the base class reports.
 */
#include "game/store/checkout/MoneyPack.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/ui/Label.h"
#include "framework/EventCenter.h"
#include "game/quests/QuestEvents.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/stations/FoodCounter.h"

namespace game {
namespace {

const engine::Registered<MoneyPack> registeredMoneyPack;

// A customer who pays much puts down several bills at a time, so that nobody has to wait for his money.
constexpr int kMostSteps = 30;

}  // namespace

engine::FieldList<MoneyPack> MoneyPack::Fields() {
  return MoneyGroup::Fields() +
         engine::Fields<&MoneyPack::foodCounter, &MoneyPack::cashRegister, &MoneyPack::animateThingInterval,
                        &MoneyPack::valuePerMoneyItem, &MoneyPack::gain, &MoneyPack::gainText>();
}

void MoneyPack::InitTableMoney() {
  InitSetMoneyOnTable(ValueOf(SaveDataManager::Instance().MoneyOnCashRegister(), Key));
}

void MoneyPack::InitSetMoneyOnTable(int totalMoney) {
  Spread(totalMoney);
  onTableMoney = totalMoney;
}

void MoneyPack::Remember() const {
  SaveDataManager::Instance().DelaySaveMoneyOnCashRegister(Key, onTableMoney);
}

engine::FrameTask MoneyPack::SetMoneyOnTableForResources(int moneyReceived, bool isPlayerInteract,
                                                         bool isInsidePlayerView) {
  const engine::Ref self(this);
  onTableMoney = AddWithin(0, onTableMoney, moneyReceived);
  // Saved before the first bill lies, so a task that is stopped halfway costs no money: after a
  // restart the whole total is shared out.
  Remember();
  if (isInsidePlayerView) ShowGain(moneyReceived);
  // Laying starts at the smallest pile, the first of equals, and goes round from there: 5 bills on
  // 4, 2 and 3 give 5, 4 and 5.
  const auto fewest = std::ranges::min_element(
      moneyStacks, {}, [](const engine::Ref<MoneyStack>& stack) { return stack->CurrMoney(); });
  auto next = static_cast<size_t>(fewest - moneyStacks.begin());
  // Rounded up, so that the steps never exceed kMostSteps: with single bills, 3000 goes down in 30
  // steps of 100, 31 in 16 steps of at most 2.
  const int atOnce = std::max(valuePerMoneyItem, (moneyReceived + kMostSteps - 1) / kMostSteps);
  while (moneyReceived > 0) {
    const int bills = std::min(atOnce, moneyReceived);
    moneyStacks[next]->Push(bills);
    next = (next + 1) % moneyStacks.size();
    moneyReceived -= bills;
    co_await engine::Seconds(animateThingInterval);
    // The pack may have gone during the wait, so this comes before its members are used again.
    if (!self) co_return;
  }
  framework::EventCenter::PostEvent(
      OnTableMoneySet{.withSoundEffect = isInsidePlayerView, .withVibration = isPlayerInteract});
}

void MoneyPack::ShowGain(int money) {
  if (!gain || !gainText) return;
  gainText->Text = engine::Format("+{0:N0}", money);
  gain->SetActive(false);  // one that still stands there begins anew
  gain->SetActive(true);
}

int MoneyPack::CustomerNum() const {
  // The register goes first if both are set.
  if (cashRegister) return cashRegister->customerNum;
  return foodCounter ? foodCounter->customerNum : 0;
}

void MoneyPack::TakeMoneyFromStack(int moneyAmount) {
  onTableMoney -= moneyAmount;
  totalCollectedMoneyAmount = AddWithin(0, totalCollectedMoneyAmount, moneyAmount);
  Localytics::Log_LTVIncome(IAPLoggingState::Success, "coin", "money_on_table", moneyAmount, 0, 0, 0,
                            RegisterItemName);
  Remember();
  if (IsCashRegister) {
    framework::EventCenter::PostEvent(OnCollectCashRegisterMoney{.CollectedMoney = moneyAmount});
  }
}

}  // namespace game
