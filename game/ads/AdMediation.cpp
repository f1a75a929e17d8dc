#include "game/ads/AdMediation.h"

#include <algorithm>
#include <array>

#include "engine/base/Clock.h"
#include "framework/BvDebug.h"
#include "framework/UtilityApi.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

constexpr std::array kFullScreen{AdType::AppOpenAd, AdType::Interstitial, AdType::RewardedVideo};

}  // namespace

void AdMediation::OnCreated() {
  Owner().SurviveSceneLoads();
  _adapter = MakeAdapter();
  _adapter->AddInitializationCallback(engine::Callback<bool>::To<&AdMediation::OnAdapterInitialized>(this));
}

// ---- the start

void AdMediation::InitializeNetwork(std::vector<AdType> adTypes, engine::Callback<> initCallback,
                                    const AdUnitOptions& options) {
  if (_adapter->IsInitialized() || _adapter->IsInitializing()) return;
  _adTypes = std::move(adTypes);
  _initCallback = std::move(initCallback);
  options_ = options;
  Build();
  if (LoadsEarly()) StartTask(SetUpInTime());
  _adapter->Initialize(_adTypes);
}

void AdMediation::OnAdapterInitialized(bool success) {
  framework::UtilityApi::SafeCallback(_initCallback);
  if (!success) {
    StartTask(Retry());
    return;
  }
  SetUpAll();
  if (_bannerAdProvider) _bannerAdProvider->Setup();
}

// What was built for the first try serves the others too.
engine::FrameTask AdMediation::Retry() {
  constexpr std::array kSeconds{2, 4, 8, 16, 32, 64};
  co_await engine::Seconds(kSeconds[retryIndex]);
  retryIndex = std::min(retryIndex + 1, static_cast<int>(kSeconds.size()) - 1);
  _adapter->Initialize(_adTypes);
}

engine::FrameTask AdMediation::SetUpInTime() {
  co_await engine::Seconds(AdConfigTable::DynamicInitTimeoutSec());
  if (!isSetUp) SetUpAll();
}

void AdMediation::WaitUntilInitialized(engine::Callback<> callback) {
  _waitInitCallback += std::move(callback);
  if (!_waitInitTask) StartTask(_waitInitTask, Wait());
}

engine::FrameTask AdMediation::Wait() {
  while (!IsInitialized()) co_await engine::NextFrame();
  std::exchange(_waitInitCallback, {}).Notify();
}

// ---- what there is to show

void AdMediation::Build() {
  const auto isAsked = [this](AdType type) { return std::ranges::count(_adTypes, type) > 0; };
  if (isAsked(AdType::Banner) && !_bannerAdProvider) _bannerAdProvider = MakeBanner();
  for (const AdType type : kFullScreen) {
    if (!isAsked(type) || stocks_.Contains(type)) continue;
    Stock stock{.preloaded = MakePreloaded(type)};
    if (!stock.preloaded) {
      stock.units =
          std::make_shared<MultiAdHandler>(options_.isMultiAdRough, options_.isStaggeredLoad,
                                           options_.multiAdUnitIntervalSec, options_.unReliableNetworks);
      for (const auto& unit : MakeUnits(type)) stock.units->Add(unit);
    }
    stocks_[type] = stock;
  }
}

void AdMediation::SetUpAll() {
  isSetUp = true;
  Load(AdType::AppOpenAd);
  RunAdLoadPriority();
}

void AdMediation::ForceReload() {
  if (IsInitialized()) SetUpAll();
}

void AdMediation::Load(AdType type) {
  const Stock* stock = stocks_.Find(type);
  if (!stock) return;
  if (stock->units) {
    stock->units->SetUp();
    stock->units->ForceReload();
  } else if (stock->preloaded->IsSetUp()) {
    stock->preloaded->ForceReload();
  } else {
    stock->preloaded->Setup();
  }
}

void AdMediation::RunAdLoadPriority() {
  const bool isOneFirst = EnableFeatureTable::bEnableAdTypePriorityLoading();
  const auto mode = static_cast<eAdLoadPriorityMode>(AdConfigTable::AdLoadPriorityMode());
  const int delay = AdConfigTable::AdLoadPriorityDelaySec();
  framework::BvDebug::LogFormat(
      "[AdLoadPriority] {0} Priority Loading: {1}, Mode: {2}, Delay: {3}s. UtcTime: {4:yyyy-MM-dd "
      "HH:mm:ss.fff}, Time since startup: {5:F3}s",
      LogName(), isOneFirst, mode, delay, engine::Clock::UtcNow(), engine::Clock::RealSeconds());
  const int generation = ++m_nAdLoadPriorityGeneration;
  const bool isRvFirst = mode == eAdLoadPriorityMode::RvFirst && isOneFirst && delay > 0;
  const AdType first = isRvFirst ? AdType::RewardedVideo : AdType::Interstitial;
  const AdType second = isRvFirst ? AdType::Interstitial : AdType::RewardedVideo;
  Load(first);
  if (!isOneFirst || delay <= 0) return Load(second);
  StartTask(LoadLater(second, static_cast<float>(delay), generation));
}

engine::FrameTask AdMediation::LoadLater(AdType type, float seconds, int generation) {
  co_await engine::Seconds(seconds);
  if (generation == m_nAdLoadPriorityGeneration) Load(type);
}

// Nothing is loaded while one covers the game.
void AdMediation::OnUpdate() {
  if (!isSetUp || IsAnyShowing()) return;
  for (const auto& [type, stock] : stocks_) {
    if (stock.units) stock.units->Update();
    if (stock.preloaded && stock.preloaded->NeedReload()) stock.preloaded->ForceReload();
  }
}

bool AdMediation::IsAnyShowing() const {
  for (const auto& [type, stock] : stocks_) {
    if (stock.units ? stock.units->IsShowingAd() : stock.preloaded->IsShowing()) return true;
  }
  return AppOpenAdsManager::IsShowingAd();
}

AdMediation::Provider AdMediation::GetAvailableAdOfType(AdType type) const {
  const Stock* stock = IsInitialized() ? stocks_.Find(type) : nullptr;
  if (!stock) return nullptr;
  if (stock->units) return stock->units->GetAvailableProvider();
  return stock->preloaded->IsReady() ? stock->preloaded : nullptr;
}

bool AdMediation::IsAdOfAdTypeAvailable(AdType type) const {
  if (type == AdType::Banner) return IsInitialized() && _bannerAdProvider && _bannerAdProvider->IsReady();
  const Stock* stock = IsInitialized() ? stocks_.Find(type) : nullptr;
  if (!stock) return false;
  return stock->units ? stock->units->IsAdAvailable() : stock->preloaded->IsReady();
}

std::optional<std::string> AdMediation::GetLoadError(AdType type, int index) const {
  if (!IsInitialized()) return {};
  if (type == AdType::Banner && _bannerAdProvider) return _bannerAdProvider->LoadError();
  const Stock* stock = stocks_.Find(type);
  if (!stock) return {};
  return stock->units ? stock->units->GetLoadError(index) : stock->preloaded->LoadError();
}

bool AdMediation::ToggleBannerAdVisibility(bool toggle) {
  if (!IsInitialized() || !_bannerAdProvider) return false;
  _bannerAdProvider->ToggleVisibility(toggle);
  return true;
}

// ---- purchases

void AdMediation::RemoveAdsExceptRv() {
  if (const auto banner = std::exchange(_bannerAdProvider, nullptr)) banner->RemoveAd();
  for (const AdType type : {AdType::AppOpenAd, AdType::Interstitial}) Remove(type);
}

void AdMediation::RemoveAds() {
  RemoveAdsExceptRv();
  Remove(AdType::RewardedVideo);
}

void AdMediation::Remove(AdType type) {
  const Stock* stock = stocks_.Find(type);
  if (!stock) return;
  const Stock removed = *stock;
  stocks_.Remove(type);
  if (removed.units) removed.units->RemoveAds();
  if (removed.preloaded) removed.preloaded->RemoveAd();
}

void AdMediation::ReInitialize() {
  if (!IsInitialized()) return framework::BvDebug::Log("Not Initialized");
  Build();
  SetUpAll();
  if (_bannerAdProvider) _bannerAdProvider->Setup();
  framework::BvDebug::Log("Ad ReInit");
}

void AdMediation::ReInitRvAd() {
  const std::vector<AdType> all = std::exchange(_adTypes, {AdType::RewardedVideo});
  IsInitialized() ? ReInitialize() : Build();  // what is there by the start is loaded then
  _adTypes = all;
  if (!std::ranges::count(all, AdType::RewardedVideo)) _adTypes.push_back(AdType::RewardedVideo);
}

}  // namespace game
