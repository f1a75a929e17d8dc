#include "game/progression/VideoPayIn.h"

#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/SaveDataManager.h"

namespace game {

void VideoPayIn::Start() {
  if (rvCountDownFrameTask) return;
  if (SaveDataManager::Instance().CurrentRvTicket() > 0) {
    plot.Expenses().Log(IAPLoggingState::Attempt, CurrencyType::RvTicket, 1);
  }
  plot.StartTask(rvCountDownFrameTask, CountDown());
}

engine::FrameTask VideoPayIn::CountDown() {
  co_await plot.View().FillUp(AdConfigTable::RvUnlockCountDownSecond());
  rvCountDownFrameTask = {};  // the answer may come inside the call
  AdsManager::Instance().ShowRewardedVideoAd(
      "unlock_plot", engine::EnumText(plot.MapConfigData->BuyItemType), plot.itemName,
      {this, [this, key = plot.Key](bool isWatched) { OnResult(key, isWatched); }});
}

void VideoPayIn::OnResult(const std::string& key, bool isWatched) {
  if (key != plot.Key || !plot.IsRunning()) return;  // the store was left meanwhile
  if (isWatched) {
    if (++rvCount >= plot.MapConfigData->RvRequiredNum) return plot.BuyAtOnce();
    SaveDataManager::Instance().AddNodeWatchedRvCount(key);
    plot.UpdateRvCountText();
  }
  if (plot.isPlayerIn) Start();
}

void VideoPayIn::End() {
  Abort();
  plot.View().ShowFill(0);
  if (!plot.IsPurchased && SaveDataManager::Instance().CurrentRvTicket() > 0) {
    plot.Expenses().Log(IAPLoggingState::Fail, CurrencyType::RvTicket, 1, "exit_plot");
  }
}

}  // namespace game
