#include "game/progression/VideoPayIn.h"

#include "engine/net/Reachability.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/ads/RvPurchase.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/SaveDataManager.h"

namespace game {

bool VideoPayIn::IsForGems() {
  return AdsManager::Instance().RvToggleOffOrLED() && SaveDataManager::Instance().CurrentRvTicket() == 0;
}

bool VideoPayIn::CanPay() const {
  const SaveDataManager& player = SaveDataManager::Instance();
  if (player.CurrentRvTicket() > 0) return true;
  if (IsForGems()) return player.CurrentGem() >= gemPrice;
  return engine::IsOnline() && AdsManager::Instance().IsRewardedVideoAvailable();
}

void VideoPayIn::Start() {
  if (rvCountDownFrameTask) return;
  if (SaveDataManager::Instance().CurrentRvTicket() > 0) {
    plot.Expenses().Log(IAPLoggingState::Attempt, CurrencyType::RvTicket, 1);
  }
  plot.StartTask(rvCountDownFrameTask, CountDown());
}

engine::FrameTask VideoPayIn::CountDown() {
  co_await engine::NextFrame();  // where nothing is counted and no video to be had, the tries follow at once
  co_await plot.View().FillUp(AdConfigTable::RvUnlockCountDownSecond());
  rvCountDownFrameTask = {};  // the answer may come inside the call
  if (IsForGems()) co_return PayWithGems();
  AdsManager& ads = AdsManager::Instance();
  const engine::Callback<bool> finish{this, [this, key = plot.Key](bool isPaid) { OnResult(key, isPaid); }};
  if (SaveDataManager::Instance().CurrentRvTicket() > 0) co_return ads.TakeTicket(finish);
  ads.ShowRewardedVideoAd("unlock_plot", engine::EnumText(plot.MapConfigData->BuyItemType), plot.itemName,
                          finish);
}

// Who hasn't enough of them has to come again.
void VideoPayIn::PayWithGems() {
  const RvPurchase purchase{.Source = "unlock_plot",
                            .ItemType = engine::EnumText(plot.MapConfigData->BuyItemType),
                            .ItemId = plot.itemName,
                            .Grant = [this, key = plot.Key] { OnResult(key, true); }};
  purchase.Buy({RvPayment::Gem, gemPrice}, {this, [this](bool isPaid) {
                                              if (!isPaid) plot.LeaveInPeace();
                                            }});
}

void VideoPayIn::OnResult(const std::string& key, bool isWatched) {
  if (key != plot.Key || !plot.IsRunning()) return;  // the store was left meanwhile
  if (isWatched) {
    if (++rvCount >= plot.MapConfigData->RvRequiredNum) return plot.BuyAtOnce();
    SaveDataManager::Instance().AddNodeWatchedRvCount(key);
    plot.UpdateRvCountText();
  } else if (AdsManager::Instance().WasVideoSeen()) {
    return plot.LeaveInPeace();  // whoever has closed one wants no other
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
