/*
 * Spends energy on a plot one unit at a time, in a frame task. Start runs Pay, which sends off a
 * flying object, waits until it has arrived and then has TakePiece move one unit from the wallet
 * to the node. When the energy runs out the task ends but leaves isEnergyAwaited set, by which
 * OnEnergyGained knows that it may start again.
 */
#include "game/progression/EnergyPayIn.h"

#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/player/MainPlayerController.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float kSpeed = 7.5f;

Wallet Energy() {
  return Wallet::Of(CurrencyType::Energy);
}

}  // namespace

EnergyPayIn::EnergyPayIn(UnlockPlot& plot) : plot(plot), createdEnergyObjs(plot) {}

void EnergyPayIn::Start() {
  if (calcBuyTimerRoutine) return;
  // After a pause for lack of energy the count goes on, so that both halves are logged as one
  // visit.
  if (!std::exchange(isEnergyAwaited, false)) paidNow = 0;
  plot.Expenses().StartBatch(CurrencyType::Energy);
  plot.StartTask(calcBuyTimerRoutine, Pay());
}

// The little that comes with time would only bring the shop up again.
void EnergyPayIn::OnEnergyGained() {
  if (isEnergyAwaited && Energy().Has(plot.UnlockPrice)) Start();
}

engine::FrameTask EnergyPayIn::Pay() {
  LiveEventManager& event = LiveEventManager::Instance();
  co_await UnlockPlot::UntilFirstStep();
  while (plot.UnlockPrice > 0) {
    co_await UnlockPlot::UntilNextStep(0);
    plot.Expenses().Log(IAPLoggingState::Attempt, CurrencyType::Energy, 1);
    MainPlayerController* player = MainPlayerController::Instance();
    if (!Energy().Has(1) || !player) {
      isEnergyAwaited = true;
      event.ShowCurrentEventPopup(LiveEventPopupType::EnergyShop);
      plot.Expenses().Log(IAPLoggingState::Fail, CurrencyType::Energy, 1, "insufficient_balance");
      co_return;
    }
    framework::EventCenter::PostEvent<OnInGameSpendCashEvent>();
    // Reset before Send, which may call back at once when there is nothing to show. The wait below
    // is then left out.
    hasArrived = false;
    createdEnergyObjs.Send(Energy().ItemId(), player->Owner(), &plot.View().PayPlace(), kSpeed,
                           [this] { hasArrived = true; });
    if (!hasArrived) co_await engine::Until([this] { return hasArrived; });
    // The energy may have been spent elsewhere during the flight. Nothing is taken then, and the
    // loop tries again.
    if (Energy().Has(1)) TakePiece();
  }
  LogVisit();
  plot.BuyAtOnce();
}

void EnergyPayIn::TakePiece() {
  LiveEventManager& event = LiveEventManager::Instance();
  plot.Expenses().Add(1);
  Energy().Change(-1);
  event.StoreCurrencyToNode(plot.Key, 1);
  ++paidNow;
  --plot.UnlockPrice;
  plot.UpdateUIInfo();
}

void EnergyPayIn::LogVisit() {
  // The count is zeroed as it is logged, so End adds no second entry after Pay has logged the
  // visit.
  if (paidNow > 0) plot.Expenses().LogVisit("energy", std::exchange(paidNow, 0));
}

void EnergyPayIn::End() {
  Abort();
  LogVisit();
  PlotExpenses& expenses = plot.Expenses();
  const int unreported = expenses.StopBatch();
  if (plot.IsPurchased) return;
  if (unreported > 0) expenses.Log(IAPLoggingState::Success, CurrencyType::Energy, unreported);
  if (Energy().Has(1)) {
    expenses.Log(IAPLoggingState::Fail, CurrencyType::Energy, plot.UnlockPrice, "exit_plot");
  }
}

// A unit is charged on arrival, so one that is still in the air costs nothing when it is called
// back.
void EnergyPayIn::Abort() {
  engine::Component::StopTask(calcBuyTimerRoutine);
  isEnergyAwaited = false;
  createdEnergyObjs.Clear();
}

}  // namespace game
