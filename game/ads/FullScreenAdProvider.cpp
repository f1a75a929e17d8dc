#include "game/ads/FullScreenAdProvider.h"

#include "engine/base/Clock.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/services/AdEvents.h"

namespace game {
namespace {

using framework::EventCenter;

float SecondsSince(engine::DateTime time) {
  return static_cast<float>((engine::Clock::UtcNow() - time).TotalSeconds());
}

}  // namespace

void FullScreenAdProvider::Show(const std::string& source, const AdResultCallback& callback) {
  if (IsAdRemoved()) return;
  AdProvider::Show(source, callback);
  if (!_isInitialized || !IsReady() || _isShowing) return AnswerShow(false);
  ad_ = TakeAd();
  if (!ad_) return AnswerShow(false);
  _didGetReward = false;
  _isShowing = true;
  waitTime_ = SecondsSince(waitStart_);
  TellAttempt();
  ad_->Show({.opened = Notice(&FullScreenAdProvider::OnOpened),
             .earned = Notice(&FullScreenAdProvider::OnEarned),
             .closed = Notice(&FullScreenAdProvider::OnClosed),
             .failed = Notice(&FullScreenAdProvider::OnFailedToShow),
             .paid = Notice(&FullScreenAdProvider::OnPaid)});
}

void FullScreenAdProvider::TellAttempt() const {
  // The other mediation is known to the analytics by the name of the one before it.
  const std::string network = manner_.isMax ? "IronSource" : ad_->Response().adapterClassName;
  if (manner_.usesOldEvent) {
    return EventCenter::PostEvent(OnAdsEvent{
        .source = _source, .network = network, .state = AdsState::Attempt, .adsType = AdsType::Interstitial});
  }
  EventCenter::PostEvent(OnAdsEventV2{
      .source = _source, .network = network, .state = AdsState::Attempt, .adType = manner_.type});
}

// The word of the reward may come after that of the end: it still counts until the answer is given.
void FullScreenAdProvider::OnClosed() {
  isOnScreen_ = false;
  Notice (&FullScreenAdProvider::AnswerClosed)();
}

void FullScreenAdProvider::AnswerClosed() {
  const bool isRewarded = manner_.type == AdType::RewardedVideo;
  const bool isSuccess = !isRewarded || std::exchange(_didGetReward, false);
  EndShow();
  AnswerShow(isSuccess, isRewarded ? std::optional(_adUnitId) : std::nullopt);
}

void FullScreenAdProvider::OnFailedToShow(const platform::AdError& error) {
  const std::string network = ad_ ? ad_->Response().adapterClassName : "";
  EndShow();
  EventCenter::PostEvent(OnAdsEventV2{.error = error.message,
                                      .errorCode = error.code,
                                      .source = _source,
                                      .network = network,
                                      .state = AdsState::Fail,
                                      .adType = manner_.type});
  AnswerShow(false, error.message);
}

void FullScreenAdProvider::OnPaid(const platform::AdValue& value) {
  if (ad_) TellEarnings(ad_->Response(), value, manner_.isMax, _adUnitId, manner_.formatName);
}

void FullScreenAdProvider::EndShow() {
  _isShowing = false;
  isOnScreen_ = false;
  ad_.reset();
  OnShowOver();
}

void FullScreenAdProvider::GiveUp() {
  if (!_isShowing) return;
  TurnAway();
  EndShow();
  AnswerShow(false);
}

void FullScreenAdProvider::RemoveAd() {
  AdProvider::RemoveAd();
  isOnScreen_ = false;
  ad_.reset();
}

void FullScreenAdProvider::BeginFill() {
  fillStart_ = engine::Clock::UtcNow();
  if (*manner_.loadName == 0) return;
  framework::BvDebug::LogFormat(
      "[AdLoadPriority] {0} started. UtcTime: {1:yyyy-MM-dd HH:mm:ss.fff}, Time since startup: {2:F3}s",
      manner_.loadName, fillStart_, engine::Clock::RealSeconds());
}

void FullScreenAdProvider::EndFill() {
  fillTime_ = SecondsSince(fillStart_);
  waitStart_ = engine::Clock::UtcNow();
}

}  // namespace game
