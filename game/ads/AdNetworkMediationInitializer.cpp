/*
 * Decides which mediation serves the advertisements and which kinds it starts with. The listeners
 * near the top turn events into calls: OnStartAdsEvent leads to Init, which may first wait for the
 * country and then runs InitAdNetworkMediation. That one picks the mediation, starts it and
 * releases the callbacks gathered by Init and WaitUntilInitialize. The player's consent choices go
 * to both mediations, whichever was chosen. While PerUserSLED is active, ShouldSkip cuts these
 * steps short, but the waiting callbacks are still called.
 */
#include "game/ads/AdNetworkMediationInitializer.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "framework/BvDebug.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/GeoHelper.h"
#include "framework/SceneObjectApi.h"
#include "framework/StringApi.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdmobAdNetworkMediation.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/ads/MaxAdNetworkMediation.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/ConsentEvents.h"
#include "game/services/PerUserSLED.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/ServiceSettings.h"
#include "game/tables/SledDevicesTable.h"

namespace game {
namespace {

using framework::GlobalContext;

// The type follows from the fallback value: 5 reads an int, 0.0f a float.
template <class T>
T ReadConfig(const char* key, const T& otherwise) {
  return ServiceSettings(std::string(FlightTable::AD_CONFIGS), "").GetIfThere(key, otherwise, kCounts);
}

// ---- what the start and the player's choices ask for

void TellBoth(const std::function<void(AdMediation&)>& tell) {
  // Either instance may be missing, so each is checked on its own.
  if (auto* mediation = AdmobAdNetworkMediation::Instance()) tell(*mediation);
  if (auto* mediation = MaxAdNetworkMediation::Instance()) tell(*mediation);
}
void Opt(OnConsentEvent& event) {
  TellBoth([&](AdMediation& mediation) { event.IsPersonalised ? mediation.OptIn() : mediation.OptOut(); });
}
void SetDoNotSell(OnDoNotSellEvent& event) {
  TellBoth([&](AdMediation& mediation) { mediation.SetDoNotSell(event.DoNotSell); });
}
void LoadAnew() {
  // Until IsInit() is true, no mediation has been started from here, so there is nothing to load
  // again.
  if (!AdsManager::Instance().IsLED() && AdNetworkMediationInitializer::Instance().IsInit()) {
    TellBoth([](AdMediation& mediation) { mediation.ForceReload(); });
  }
}
void Start() {
  AppOpenAdsManager& atStart = AppOpenAdsManager::Instance();
  AdNetworkMediationInitializer::Instance().Init(engine::Callback<>::To<&AppOpenAdsManager::Init>(&atStart));
}
const framework::Hears<OnConsentEvent, &Opt> hearsConsent;
const framework::Hears<OnDoNotSellEvent, &SetDoNotSell> hearsDoNotSell;
const framework::Hears<OnConsentSettledEvent, &LoadAnew> hearsDecision;
const framework::Hears<OnStartAdsEvent, &Start> hearsStart;

}  // namespace

void AdNetworkMediationInitializer::Init(engine::Callback<> callback) {
  // A repeated call doesn't keep its callback; whoever only wants to know when the choice is made
  // uses WaitUntilInitialize.
  if (isInit_ || isInitializing_) return;
  // The caller still gets its answer, and isInit_ stays false, so a later call can start again.
  if (ShouldSkip("initializing ad network mediation")) return callback();
  isInitializing_ = true;
  initCallback_ += std::move(callback);
  // The country matters only for the fallback. Without that, the choice is made before Init
  // returns.
  if (!EnableFeatureTable::EnableFallbackMediation()) return InitAdNetworkMediation();
  framework::SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), WaitForCountry());
}

engine::FrameTask AdNetworkMediationInitializer::WaitForCountry() {
  constexpr double kLongest = 5;
  const double end = engine::Time::Now() + kLongest;
  // After five seconds the start goes on without an answer, and GetCurrentCountryCode makes do
  // with the device's region.
  while (framework::GeoHelper::Instance().CountryCode().empty() && engine::Time::Now() < end) {
    co_await engine::NextFrame();
  }
  Instance().InitAdNetworkMediation();
}

void AdNetworkMediationInitializer::InitAdNetworkMediation() {
  isInitializing_ = false;
  // Asked again, because seconds may have passed since Init. If it's true by now, isInit_ stays
  // false, yet the callbacks below still come.
  if (!ShouldSkip("finishing async ad network mediation init")) {
    if (const std::vector<AdType> types = FindAdTypes(); !types.empty()) {
      const std::vector<std::string> others = AdConfigTable::FallbackMediationGeoList();
      // The country code is in lower case and compared exactly, so an entry "de" matches and "DE"
      // doesn't.
      const bool isElsewhere = EnableFeatureTable::EnableFallbackMediation() &&
                               std::ranges::count(others, GetCurrentCountryCode()) > 0;
      // Has to come before Mediation(), which goes by current_. In other countries the default,
      // ADMOB, stays.
      if (isElsewhere) current_ = AdNetworkMediationType::APPLOVIN;
      if (auto* mediation = Mediation()) {
        mediation->InitializeNetwork(types, {}, isElsewhere ? ReadOptions() : AdUnitOptions());
      }
    }
    // Also set when no kind is allowed or the scene has no mediation: the choice counts as made,
    // and Init won't run again.
    isInit_ = true;
  }
  // The list is emptied before it's called, so each callback comes once.
  std::exchange(initCallback_, {}).Notify();
}

// Whoever has bought something only sees the videos that he asks for; weak devices show a strip at most.
std::vector<AdType> AdNetworkMediationInitializer::FindAdTypes() const {
  std::vector<AdType> types;
  const bool hasPaid = PlayerPrefsProperties::HasIap();
  if (AdsManager::Instance().IsLED()) {
    const bool hasBanner = !hasPaid && EnableFeatureTable::BannersEnabledInSLED() &&
                           !SledDevicesTable::Instance().IsBannerDisableOverride();
    return hasBanner ? std::vector{AdType::Banner} : types;
  }
  // With nothing bought and everything enabled, this gives app open, banner, interstitial and
  // rewarded video; after a purchase, rewarded video at most.
  if (!hasPaid) {
    if (EnableFeatureTable::EnableAppOpenAds()) types.push_back(AdType::AppOpenAd);
    types.push_back(AdType::Banner);
    types.push_back(AdType::Interstitial);
  }
  if (PlayerPrefsProperties::EnableRvAd()) types.push_back(AdType::RewardedVideo);
  return types;
}

AdUnitOptions AdNetworkMediationInitializer::ReadOptions() {
  if (!EnableFeatureTable::enableMultiAd()) return {};
  // With nothing configured, the interval is 5 seconds, the unreliable networks are admob and
  // facebook, and the banner refresh is 0.
  return {.isEnableMultiAds = true,
          .isMultiAdRough = EnableFeatureTable::EnableRoughMode(),
          .isStaggeredLoad = EnableFeatureTable::EnableStaggeredLoad(),
          .multiAdUnitIntervalSec = static_cast<float>(ReadConfig("MultiAdUnitInterval", 5)),
          .unReliableNetworks = framework::StringApi::SplitToList<std::string>(
              ReadConfig<std::string>("UnreliableECPMNetworks", "admob,facebook"), ','),
          .manualBannerRefreshInterval = ReadConfig("ManualBannerRefreshSec", 0.0f)};
}

void AdNetworkMediationInitializer::WaitUntilInitialize(engine::Callback<> callback) {
  // The skip is asked for first, because in that mode isInit_ may stay false and a stored callback
  // could wait without end.
  if (ShouldSkip("waiting for ad network mediation") || isInit_) return callback();
  initCallback_ += std::move(callback);
}

AdMediation* AdNetworkMediationInitializer::Mediation() const {
  // Only ADMOB is told apart; both other values of the enumeration lead to the MAX mediation.
  if (current_ == AdNetworkMediationType::ADMOB) return AdmobAdNetworkMediation::Instance();
  return MaxAdNetworkMediation::Instance();
}

void AdNetworkMediationInitializer::ReInit() {
  if (ShouldSkip("re-initializing ad network mediation")) return;
  if (isInitializing_) return framework::BvDebug::Log("Initializing");
  // AdMob is set up again whichever was chosen, MAX only when AdMob wasn't.
  if (auto* mediation = AdmobAdNetworkMediation::Instance()) mediation->ReInitialize();
  if (current_ == AdNetworkMediationType::ADMOB) return;
  if (auto* mediation = MaxAdNetworkMediation::Instance()) mediation->ReInitialize();
}

bool AdNetworkMediationInitializer::ShouldSkip(const std::string& reason) {
  if (!PerUserSLED::bActive()) return false;
  // A reason is remembered once logged, so repeated calls don't fill the log with the same line.
  if (!std::ranges::count(hashLoggedReasons, reason)) {
    hashLoggedReasons.push_back(reason);
    framework::BvDebug::LogWarning("[AdNetworkMediation] Skipped by Stability Mode while " + reason + ".");
  }
  return true;
}

std::string AdNetworkMediationInitializer::GetCurrentCountryCode() {
  const std::string& known = framework::GeoHelper::Instance().CountryCode();
  return engine::ToLower(known.empty() ? framework::DeviceInfoUtility::Instance().GetRegion() : known);
}

}  // namespace game
