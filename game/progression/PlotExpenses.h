#pragma once

#include <string>

#include "engine/scene/FrameTask.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/IAPLoggingState.h"

namespace game {

class UnlockPlot;

// What the analytics learn of the payments on a pad. The small steps of a payment are reported together.
class PlotExpenses {
 public:
  explicit PlotExpenses(UnlockPlot& plot) : plot(plot) {}

  void Log(IAPLoggingState state, CurrencyType currency, int amount, const std::string& error = {}) const;
  void LogPurchase(CurrencyType currency, int amount) const;
  // The player has stood on the pad and paid: "cash" or "energy".
  void LogVisit(const std::string& type, int amount) const;

  // ---- steps in one currency, which go on until StopBatch
  void StartBatch(CurrencyType currency);
  void Add(int amount) { logBatchCurrency += amount; }
  void Flush();
  // Gives what hasn't been reported yet.
  int StopBatch();
  bool IsBatchRunning() const { return static_cast<bool>(batchLogFrameTask); }
  CurrencyType BatchCurrency() const { return batchCurrency; }

 private:
  engine::FrameTask ReportNowAndThen();

  UnlockPlot& plot;
  engine::TaskHandle batchLogFrameTask;
  CurrencyType batchCurrency = CurrencyType::Money;
  int logBatchCurrency = 0;
};

}  // namespace game
