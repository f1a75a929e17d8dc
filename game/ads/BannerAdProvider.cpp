#include "game/ads/BannerAdProvider.h"

#include <algorithm>

#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/BannerPreloadConfigTable.h"
#include "game/services/AdEvents.h"
#include "platform/ads/AdBids.h"

namespace game {
namespace {

using framework::EventCenter;

constexpr double kRefreshSeconds = 60;

// That of the network which is replaced first: the view knows only one.
double FindRefreshSeconds() {
  double seconds = kRefreshSeconds;
  for (const auto& [network, rate] : BannerPreloadConfigTable::Instance().GetBannerNetworkRefreshRateMap()) {
    seconds = std::min(seconds, static_cast<double>(rate));
  }
  return std::max(seconds, 1.0);
}

}  // namespace

void BannerAdProvider::Setup() {
  if (IsAdRemoved() || std::exchange(_isInitialized, true)) return;
  view_ = std::make_unique<platform::BannerView>(_adUnitId, refreshSeconds_);
  view_->SetNotices({.loaded = Notice(&BannerAdProvider::OnLoaded),
                     .failed = Notice(&BannerAdProvider::OnLoadFailed),
                     .paid = Notice(&BannerAdProvider::OnPaid)});
  if (manner_.showsItself) {
    engine::Input::OnFocusChanged() += engine::Callback<bool>::To<&BannerAdProvider::OnFocusChanged>(this);
  }
  Load();
}

// Nobody sees it behind another program.
void BannerAdProvider::OnFocusChanged(bool hasFocus) {
  if (!view_ || !IsShowing()) return;
  hasFocus ? view_->Show() : view_->Hide();
}

void BannerAdProvider::Load() {
  if (view_) view_->Load();
}

void BannerAdProvider::OnLoaded() {
  isLoaded_ = true;
  failures_ = 0;
  if (manner_.showsItself || isWanted_) SetShown(true);
}

void BannerAdProvider::OnLoadFailed(const platform::AdError& error) {
  constexpr int kMostDoublings = 6;  // 2, 4 ... 64 s
  isLoaded_ = false;
  loadError_ = error.message;
  SetShown(false);
  EventCenter::PostEvent(OnAdsEventV2{.error = error.message,
                                      .errorCode = error.code,
                                      .source = _source,
                                      .state = AdsState::Fail,
                                      .adType = AdType::Banner});
  failures_ = std::min(failures_ + 1, kMostDoublings);
  const engine::Callback<> again = engine::Callback<>::To<&BannerAdProvider::Load>(this);
  framework::SceneObjectApi::DelayCallback(framework::GlobalContext::Instance(),
                                           static_cast<float>(1 << failures_), [again] { again(); });
}

void BannerAdProvider::OnPaid(const platform::AdValue& value) {
  const char* format = manner_.isMax ? "BANNER" : "banner";
  if (view_) TellEarnings(view_->Response(), value, manner_.isMax, _adUnitId, format);
}

// Nobody is told of the end of a banner: it has none.
void BannerAdProvider::Show(const std::string& source, const AdResultCallback& callback) {
  if (IsAdRemoved()) return;
  AdProvider::Show(source, callback);
  if (!isLoaded_ || IsShowing()) return AnswerShow(false);
  SetShown(true);
}

void BannerAdProvider::ToggleVisibility(bool toggle) {
  isWanted_ = toggle;
  if (isLoaded_) SetShown(toggle);
}

void BannerAdProvider::SetShown(bool isShown) {
  if (!view_ || std::exchange(_isShowing, isShown) == isShown) return;
  isShown ? view_->Show() : view_->Hide();
}

void BannerAdProvider::RemoveAd() {
  AdProvider::RemoveAd();
  isLoaded_ = false;
  view_.reset();
}

AdMobBannerPreloadAdProvider::AdMobBannerPreloadAdProvider(std::string adUnitId, int /*bufferSize*/)
    : BannerAdProvider({}, std::move(adUnitId), FindRefreshSeconds()) {}

MaxBannerAdProvider::MaxBannerAdProvider(std::string adUnitId, std::string apsBannerSlotId,
                                         float manualRefreshInterval)
    : BannerAdProvider({.isMax = true}, std::move(adUnitId),
                       manualRefreshInterval > 0 ? manualRefreshInterval : kRefreshSeconds),
      _apsBannerSlotId(std::move(apsBannerSlotId)) {}

void MaxBannerAdProvider::Load() {
  if (_apsBannerSlotId.empty()) return BannerAdProvider::Load();
  isBidAwaited_ = true;
  AskForBid();
}

// The view fetches the next one by itself: the bid for that has to be there by then.
void MaxBannerAdProvider::OnLoaded() {
  BannerAdProvider::OnLoaded();
  if (!_apsBannerSlotId.empty()) AskForBid();
}

void MaxBannerAdProvider::AskForBid() {
  platform::AdBids::Request({.slot = _apsBannerSlotId, .width = 320, .height = 50},
                            Notice(&MaxBannerAdProvider::OnBid));
}

void MaxBannerAdProvider::OnBid(const std::string& parameter, const std::string& value) {
  platform::AdBids::PassOn(_adUnitId, parameter, value);
  if (std::exchange(isBidAwaited_, false)) BannerAdProvider::Load();
}

}  // namespace game
