#include "game/progression/VideoPayIn.h"

#include <algorithm>

#include "engine/net/Reachability.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/ads/RvPurchase.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/SaveDataManager.h"

namespace game {
namespace {

// Whoever has closed a video can get away before the next one, and what can't be had isn't asked for in each
// frame.
constexpr float kPause = 3;

}  // namespace

bool VideoPayIn::IsForGems() {
  return AdsManager::Instance().RvToggleOffOrLED() && SaveDataManager::Instance().CurrentRvTicket() == 0;
}

bool VideoPayIn::CanPay() const {
  const SaveDataManager& player = SaveDataManager::Instance();
  if (player.CurrentRvTicket() > 0) return true;
  if (IsForGems()) return player.CurrentGem() >= gemPrice;
  return engine::IsOnline() && AdsManager::Instance().IsRewardedVideoAvailable();
}

void VideoPayIn::Start(float leastSeconds) {
  if (rvCountDownFrameTask) return;
  if (SaveDataManager::Instance().CurrentRvTicket() > 0) {
    plot.Expenses().Log(IAPLoggingState::Attempt, CurrencyType::RvTicket, 1);
  }
  plot.StartTask(rvCountDownFrameTask, CountDown(leastSeconds));
}

engine::FrameTask VideoPayIn::CountDown(float leastSeconds) {
  co_await engine::NextFrame();  // where nothing is counted, the answer would come inside the one before
  co_await plot.View().FillUp(std::max(AdConfigTable::RvUnlockCountDownSecond(), leastSeconds));
  rvCountDownFrameTask = {};  // the answer may come inside the call
  if (IsForGems()) co_return PayWithGems();
  const engine::Callback<bool> finish{this, [this, key = plot.Key](bool isPaid) { OnResult(key, isPaid); }};
  AdsManager::Instance().ShowRewardedVideoAd("unlock_plot", engine::EnumText(plot.MapConfigData->BuyItemType),
                                             plot.itemName, finish);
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
  }
  if (plot.isPlayerIn) Start(isWatched ? 0 : kPause);
}

void VideoPayIn::End() {
  Abort();
  plot.View().ShowFill(0);
  if (!plot.IsPurchased && SaveDataManager::Instance().CurrentRvTicket() > 0) {
    plot.Expenses().Log(IAPLoggingState::Fail, CurrencyType::RvTicket, 1, "exit_plot");
  }
}

}  // namespace game
