/*
 * Pays for a plot with money in steps, in one of two ways. Normally each step is an expense of its
 * own, and whoever leaves early keeps what he has paid in. With isWholePriceOnly the steps merely
 * lower the shown price and purse, and GiveBack raises both again if the player leaves before the
 * purchase. Start opens a visit and Begin each run of Pay within it, so a pause for lack of money
 * keeps `owed` and the number of steps.
 */
#include "game/progression/MoneyPayIn.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float payWaitInterval = 0.15f;
constexpr float refundWaitInterval = 0.06f;
constexpr float kRefundSpeed = 30;
constexpr float kSteps = 10;  // that a price is paid in, or all that the player has

int Money() {
  return Wallet::OfStore().Amount();
}

int StepFor(int price) {
  const auto part = [](int amount) { return static_cast<int>(static_cast<float>(amount) / kSteps); };
  // A tenth of the price or of the purse, whichever is less, but at least 1: a price of 500 with
  // 230 in the purse gives 23.
  return std::max(1, std::min(part(price), part(Money())));
}

}  // namespace

MoneyPayIn::MoneyPayIn(UnlockPlot& plot) : plot(plot), moneyObjectCreated(plot) {}

int MoneyPayIn::PaidNow() const {
  return owed - plot.UnlockPrice;
}

void MoneyPayIn::Start() {
  if (calcBuyTimerRoutine) return;
  // Must come before the two lines below. It needs the mode of the last visit, and it restores the
  // price that `owed` is taken from.
  FinishGivingBack();
  isWholePriceOnly = EnableFeatureTable::EnableUnlockNewPlotWithEnoughMoney();
  owed = plot.UnlockPrice;
  paymentCounting = 0;
  Begin();
}

void MoneyPayIn::OnMoneyGained() {
  if (!isMoneyAwaited || !HasMoney()) return;
  plot.View().NoEnoughMoneyCondition(false);
  // Not Start, which would take the lowered price for the whole one and forget the steps so far.
  Begin();
}

void MoneyPayIn::Begin() {
  isMoneyAwaited = false;
  plot.Expenses().Log(IAPLoggingState::Attempt, CurrencyType::Money, plot.UnlockPrice);
  if (!isWholePriceOnly) plot.Expenses().StartBatch(CurrencyType::Money);
  plot.StartTask(calcBuyTimerRoutine, Pay());
}

// A thing that costs nothing can be had with an empty purse.
bool MoneyPayIn::HasMoney() const {
  // The purse still holds what was only shown as paid, so it is compared with the whole price and
  // not with the rest.
  return Money() >= (isWholePriceOnly ? owed : std::min(1, plot.UnlockPrice));
}

engine::FrameTask MoneyPayIn::Pay() {
  if (isWholePriceOnly && !HasMoney()) co_return LackMoney();
  co_await UnlockPlot::UntilFirstStep();
  const int step = StepFor(plot.UnlockPrice);
  plot.IsPaid = false;
  // The price reaching 0 doesn't end the loop by itself; buyingStarted does.
  while (!plot.buyingStarted) {
    if (!HasMoney()) co_return LackMoney();
    PayStep(step);
    co_await UnlockPlot::UntilNextStep(payWaitInterval);
  }
}

void MoneyPayIn::PayStep(int step) {
  MainPlayerController* player = MainPlayerController::Instance();
  if (!player) return;
  // The last step takes what is left: a price of 95 in steps of 9 ends with one of 5.
  const int amount = std::min({step, plot.UnlockPrice, Money()});
  ++paymentCounting;
  if (!isWholePriceOnly) plot.Expenses().Add(amount);
  // The last argument is the total shown as paid, this step included, or 0 where each step is
  // really paid.
  player->PayMoney(plot, amount, isWholePriceOnly ? PaidNow() + amount : 0);
}

void MoneyPayIn::LackMoney() {
  isMoneyAwaited = true;
  if (isWholePriceOnly) {
    framework::EventCenter::PostEvent<OnInsufficientCashEvent>();
    plot.View().NoEnoughMoneyCondition(true);
  } else {
    // What was paid so far is reported before the failure is logged.
    plot.Expenses().Flush();
    plot.Expenses().StopBatch();
  }
  plot.Expenses().Log(IAPLoggingState::Fail, CurrencyType::Money, plot.UnlockPrice, "insufficient_balance");
}

void MoneyPayIn::End() {
  engine::Component::StopTask(calcBuyTimerRoutine);
  isMoneyAwaited = false;
  if (isWholePriceOnly) {
    // Comes back bill by bill in a task of its own, which Start or Abort can cut short.
    if (IsToGiveBack()) plot.StartTask(giveBackPlayMoneyRoutine, GiveBack());
    return plot.View().NoEnoughMoneyCondition(false);
  }
  PlotExpenses& expenses = plot.Expenses();
  const int unreported = expenses.StopBatch();
  if (!plot.IsPurchased) {
    if (unreported > 0) expenses.Log(IAPLoggingState::Success, CurrencyType::Money, unreported);
    if (Money() > 0) expenses.Log(IAPLoggingState::Fail, CurrencyType::Money, plot.UnlockPrice, "exit_plot");
  }
  if (plot.IsPaid) expenses.LogVisit("cash", PaidNow());
}

// ---- what was only shown comes back

engine::FrameTask MoneyPayIn::GiveBack() {
  MainPlayerController* player = MainPlayerController::Instance();
  const int part = PaidNow() / paymentCounting;
  for (int left = paymentCounting; left > 0; --left) {
    // The last part also takes the remainder: 32 paid in 3 steps come back as 10, 10 and 12.
    GiveBack(left > 1 ? part : PaidNow());
    if (player)
      moneyObjectCreated.Send(plot.Purse().ItemId(), plot.View().PayPlace(), &player->Owner(), kRefundSpeed);
    co_await engine::Seconds(refundWaitInterval);
  }
}

void MoneyPayIn::GiveBack(int amount) {
  // Worked out before the price rises, as that changes PaidNow. With 100 in the purse and 30 shown
  // as paid the display stands at 70, and giving back 10 takes it to 80.
  const int shown = Money() - PaidNow();
  plot.UnlockPrice += amount;
  Wallet::OfStore().Show(shown, shown + amount);
  plot.UpdateUIInfo();
}

void MoneyPayIn::FinishGivingBack() {
  engine::Component::StopTask(giveBackPlayMoneyRoutine);
  // Whatever the stopped task hadn't returned comes back at once. PaidNow is 0 afterwards, so a
  // second call does nothing.
  if (IsToGiveBack()) GiveBack(PaidNow());
}

bool MoneyPayIn::IsToGiveBack() const {
  return isWholePriceOnly && !plot.IsPurchased && PaidNow() > 0;
}

void MoneyPayIn::Abort() {
  engine::Component::StopTask(calcBuyTimerRoutine);
  FinishGivingBack();
  // Cleared after FinishGivingBack, which would return nothing without the mode.
  isWholePriceOnly = isMoneyAwaited = false;
  moneyObjectCreated.Clear();
}

}  // namespace game
