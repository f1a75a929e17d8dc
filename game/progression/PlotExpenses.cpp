#include "game/progression/PlotExpenses.h"

#include "game/progression/UnlockPlot.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

constexpr float kReportSeconds = 60;

}  // namespace

void PlotExpenses::Log(IAPLoggingState state, CurrencyType currency, int amount,
                       const std::string& error) const {
  const MapUnlockConfigData& row = *plot.MapConfigData;
  Localytics::Log_LTVExpense(state, engine::EnumText(row.BuyItemType), row.ItemName, currency, amount,
                             "unlock_plot", error);
}

void PlotExpenses::LogPurchase(CurrencyType currency, int amount) const {
  const MapUnlockConfigData& row = *plot.MapConfigData;
  Log(IAPLoggingState::Success, currency, amount);
  Localytics::Log_SoftCurrencyPurchase("Node " + row.NodeKey, row.ItemName, row.Price(), "unlock", currency,
                                       -amount);
}

void PlotExpenses::LogVisit(const std::string& type, int amount) const {
  const MainPlayerController* player = MainPlayerController::Instance();
  const int carried = player ? player->GetInHandItemNum() : 0;
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  Localytics::Log_InteractWithObject(
      type, carried, carried, 0, engine::Format("{0}_{1}_UnlockPlot", store, plot.itemName), 0, -amount, 0);
}

void PlotExpenses::StartBatch(CurrencyType currency) {
  if (batchLogFrameTask) return;
  batchCurrency = currency;
  plot.StartTask(batchLogFrameTask, ReportNowAndThen());
}

engine::FrameTask PlotExpenses::ReportNowAndThen() {
  while (true) {
    co_await engine::Seconds(kReportSeconds);
    Flush();
  }
}

void PlotExpenses::Flush() {
  if (logBatchCurrency > 0) LogPurchase(batchCurrency, std::exchange(logBatchCurrency, 0));
}

int PlotExpenses::StopBatch() {
  engine::Component::StopTask(batchLogFrameTask);
  return std::exchange(logBatchCurrency, 0);
}

}  // namespace game
