#include "game/ads/AdsHelper.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/net/Reachability.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "framework/UtilityApi.h"
#include "game/tables/ServiceSettings.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::UtilityApi;

constexpr const char* TAG = "Ads";
constexpr const char* kWinCounter = "Brimvel_Ads_GAME_WIN_COUNTER";

ServiceSettings Settings() {
  const auto& environment = framework::GlobalContext::Environment();
  return {environment.adsFlightTable, environment.adsFlightColumn};
}

}  // namespace

std::string AdsHelper::FlightTableName() {
  return Settings().table;
}
std::string AdsHelper::FlightColumnName() {
  return Settings().column;
}

void AdsHelper::Initialize() {
  winInterval_ = static_cast<float>(Settings().Get("interstitialWinInterval", 10));
  loseTime_ = static_cast<float>(Settings().Get("interstitialLoseTime", 300));
  EventCenter::RegisterEvent<framework::OnOptOutEvent, &AdsHelper::OptOut>(this);
  ResetInterstitialTimer();
}

void AdsHelper::SetAdNetwork(engine::Ref<IAdNetwork> network) {
  if (!network) return framework::BvDebug::LogError(TAG, "Null ad network");
  adNetwork_ = network;
}

IAdNetwork* AdsHelper::Network() const {
  if (!adNetwork_) framework::BvDebug::LogError(TAG, "No available AdNetwork");
  return adNetwork_.Get();
}

void AdsHelper::OptOut() {
  if (adNetwork_) adNetwork_->OptOut();
}

void AdsHelper::SetDebugBlockAds(bool isDebug) {
  isDebugAds_ = isDebug && framework::GlobalContext::Environment().IsDebugBuild();
}

// ---- when to interrupt

void AdsHelper::OnGameComplete(bool isWin) {
  if (isWin) engine::Preferences::SetInt(kWinCounter, engine::Preferences::GetInt(kWinCounter) + 1);
}

bool AdsHelper::ShouldShowGameWinInterstitial() const {
  const int wins = engine::Preferences::GetInt(kWinCounter);
  return wins == 1 || (wins > 1 && std::fmod(static_cast<float>(wins - 1), winInterval_) == 0);
}

bool AdsHelper::ShouldShowGameLoseInterstitial() const {
  return engine::Clock::RealSeconds() - lastInterstitial_ >= loseTime_;
}

void AdsHelper::ResetInterstitialTimer() {
  lastInterstitial_ = engine::Clock::RealSeconds();
}

// ---- the banner

void AdsHelper::ShowBannerAd(const std::string& source, BannerPosition position) {
  isBannerWanted_ = true;
  bannerSource_ = source;
  bannerPosition_ = position;
  SetBannerAdVisible(true);
}

void AdsHelper::SetBannerAdVisible(bool isVisible) {
  IAdNetwork* network = Network();
  if (!network) return;
  isBannerVisible_ = isVisible;
  network->SetBannerAdVisible(isVisible);
  if (!isVisible || !isBannerWanted_ || isCreatingBanner_ || isBannerCreated_) return;
  isCreatingBanner_ = true;
  network->CreateBannerAd(bannerPosition_);
}

void AdsHelper::SetBannerBackgroundColor(const engine::Color& color) {
  if (IAdNetwork* network = Network()) network->SetBannerBackgroundColor(color);
}

void AdsHelper::DestroyBannerAd() {
  IAdNetwork* network = Network();
  if (!network) return;
  isCreatingBanner_ = isBannerCreated_ = isBannerWanted_ = false;
  network->DestroyBannerAd();
}

void AdsHelper::OnBannerSuccess(double value, const std::string& networkName) {
  isCreatingBanner_ = false;
  isBannerCreated_ = true;
  EventCenter::PostEvent(Tell(AdsType::Banner, bannerSource_, AdsState::Success, value, networkName));
}

void AdsHelper::OnBannerFailed() {
  isCreatingBanner_ = isBannerCreated_ = false;
}

// ---- what covers the screen

bool AdsHelper::IsInterstitialAvailable() const {
  const IAdNetwork* network = Network();
  return network && network->IsInterstitialAvailable();
}

bool AdsHelper::IsRewardedVideoAvailable() const {
  const IAdNetwork* network = Network();
  return network && network->IsRewardedVideoAvailable();
}

void AdsHelper::ShowInterstitialAd(const std::string& source, Result onSuccess, Closed onClosed) {
  if (!Network()) return;
  if (isDebugAds_) return UtilityApi::SafeCallback(onClosed);
  Begin(interstitial_, source, std::move(onSuccess), std::move(onClosed), IsInterstitialAvailable(),
        &IAdNetwork::ShowInterstitialAd);
}

void AdsHelper::ShowRewardedVideoAd(const std::string& source, Result onSuccess, Closed onClosed) {
  if (!Network()) return;
  if (isDebugAds_) return UtilityApi::SafeCallback(onSuccess, true);
  Begin(rewardedVideo_, source, std::move(onSuccess), std::move(onClosed), IsRewardedVideoAvailable(),
        &IAdNetwork::ShowRewardedVideoAd);
}

// Whoever asks while one is shown hears of its end, in place of who has asked before.
void AdsHelper::Begin(Show& show, const std::string& source, Result onSuccess, Closed onClosed,
                      bool isAvailable, void (IAdNetwork::*start)()) {
  constexpr double WAIT_AD_TIME = 10;  // then a network has forgotten to report the end
  show.source = source;
  show.onSuccess = std::move(onSuccess);
  show.onClosed = std::move(onClosed);
  const double now = engine::Clock::RealSeconds();
  if (now - show.start >= WAIT_AD_TIME) show.isShowing = false;
  if (isAvailable) {
    if (std::exchange(show.isShowing, true)) return;
    show.start = now;
    EventCenter::PostEvent(Tell(show.type, source, AdsState::Attempt, 0, ""));
    return (adNetwork_.Get()->*start)();
  }
  if (!show.isShowing) UtilityApi::SafeCallback(show.onSuccess, false);
  EventCenter::PostEvent(OnAdsNoFillEvent{.source = source, .adsType = show.type});
}

void AdsHelper::OnClosed(Show& show) {
  show.isShowing = false;
  UtilityApi::SafeCallback(show.onClosed);
}

OnAdsEvent AdsHelper::Tell(AdsType type, const std::string& source, AdsState state, double value,
                           const std::string& networkName) const {
  const bool hasName = !networkName.empty() || !adNetwork_;
  return {.error = "none",
          .source = source,
          .network = hasName ? networkName : adNetwork_->GetNetworkName(),
          .state = state,
          .value = value,
          .adsType = type};
}

void AdsHelper::End(Show& show, const OnAdsEvent& result) {
  show.isShowing = false;
  UtilityApi::SafeCallback(show.onSuccess, result.state == AdsState::Success);
  EventCenter::PostEvent(OnAdsEvent(result));
}

void AdsHelper::OnInterstitialSuccess(double value, const std::string& networkName) {
  ResetInterstitialTimer();
  End(interstitial_,
      Tell(AdsType::Interstitial, interstitial_.source, AdsState::Success, value, networkName));
}

void AdsHelper::OnRewardedVideoSuccess(double value, const std::string& networkName) {
  End(rewardedVideo_,
      Tell(AdsType::RewardedVideo, rewardedVideo_.source, AdsState::Success, value, networkName));
}

void AdsHelper::OnInterstitialFailed(double value, const std::string& error, int errorCode,
                                     const std::string& networkName) {
  OnAdsEvent result = Tell(AdsType::Interstitial, interstitial_.source, AdsState::Fail, value, networkName);
  const bool isOffline = !engine::IsOnline();
  result.error = isOffline ? "No_Internet" : error;
  result.errorCode = errorCode;
  End(interstitial_, result);
}

void AdsHelper::OnRewardedVideoFailed(double value, const std::string& error, int errorCode,
                                      const std::string& networkName) {
  OnAdsEvent result = Tell(AdsType::RewardedVideo, rewardedVideo_.source, AdsState::Fail, value, networkName);
  result.error = error;
  result.errorCode = errorCode;
  End(rewardedVideo_, result);
}

}  // namespace game
