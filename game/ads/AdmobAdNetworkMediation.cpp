#include "game/ads/AdmobAdNetworkMediation.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "framework/GlobalContext.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdMobAdProviders.h"
#include "game/ads/AdUnitIdConfig.h"
#include "game/services/CmpHelper.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using platform::MobileAds;

const engine::Registered<AdmobAdNetworkMediation> registeredAdmobAdNetworkMediation;

// What each of the mediated networks is told, in its own words, when the player allows something and when he
// doesn't.
struct Word {
  const char* setting;
  const char* yes;
  const char* no;
};
constexpr Word kConsent[] = {
    {"AppLovin.HasUserConsent", "true", "false"},    {"Chartboost.GDPR", "Behavioral", "NonBehavioral"},
    {"DTExchange.GDPRConsent", "true", "false"},     {"IronSource.Consent", "true", "false"},
    {"LiftoffMonetize.GDPRStatus", "true", "false"}, {"Pangle.GDPRConsent", "1", "0"},
    {"Metadata.gdpr.consent", "true", "false"},
};
constexpr Word kDoNotSell[] = {
    {"AppLovin.DoNotSell", "true", "false"},         {"Chartboost.CCPA", "OptOutSale", "OptInSale"},
    {"DTExchange.CCPAString", "1YYN", "1YNN"},       {"IronSource.do_not_sell", "true", "false"},
    {"LiftoffMonetize.CCPAStatus", "false", "true"}, {"Pangle.PAConsent", "0", "1"},
    {"Metadata.privacy.consent", "false", "true"},   {"Meta.DataProcessingOptions", "LDU,1,1000", ""},
};

template <size_t Count>
void Tell(const Word (&words)[Count], bool answer) {
  for (const Word& word : words) MobileAds::TellNetwork(word.setting, answer ? word.yes : word.no);
}

}  // namespace

// ---- the service

void AdmobAdNetworkAdapter::Initialize(const std::vector<AdType>& adTypes) {
  AdNetworkAdapter::Initialize(adTypes);
  using Adapters = std::optional<std::vector<MobileAds::Adapter>>;
  const engine::Callback<const Adapters&> answer =
      engine::Callback<const Adapters&>::To<&AdmobAdNetworkAdapter::OnSdkInitialized>(this);
  MobileAds::Initialize(
      [answer](const Adapters& adapters) { MobileAds::ExecuteInUpdate([=] { answer(adapters); }); });
}

// One network that is there is enough.
void AdmobAdNetworkAdapter::OnSdkInitialized(const std::optional<std::vector<MobileAds::Adapter>>& adapters) {
  const auto* mediation = AdmobAdNetworkMediation::Instance();
  const bool isRetry = mediation && mediation->IsRetry();
  bool isReady = false;
  std::vector<std::string> failed;
  std::vector<std::string> reasons;
  if (adapters) {
    engine::Log::Info("Google Mobile Ads initialization complete.");
  } else {
    engine::Log::Error("Google Mobile Ads initialization failed.");
  }
  for (const MobileAds::Adapter& adapter : adapters.value_or(std::vector<MobileAds::Adapter>())) {
    isReady |= adapter.isReady;
    engine::Log::Info("Adapter: " + adapter.className +
                      (adapter.isReady ? " is initialized." : " is not ready."));
    if (adapter.isReady) continue;
    failed.push_back(adapter.className);
    reasons.push_back(adapter.description);
  }
  // What a player sees has no buttons for those who made it.
  if (isReady) MobileAds::TellNetwork("AppLovin.CreativeDebuggerEnabled", "false");
  OnAdNetworkInitialized(isReady);
  Localytics::Log_Ad_Init("Google", isReady, isRetry, isReady ? engine::Join(failed, ";") : "",
                          isReady ? engine::Join(reasons, ";") : "");
}

void AdmobAdNetworkAdapter::OptIn() {
  AdNetworkAdapter::OptIn();
  Tell(kConsent, true);
  MobileAds::TellNetwork("ConsentString", CmpHelper::Instance().ConsentString());
}

void AdmobAdNetworkAdapter::OptOut() {
  AdNetworkAdapter::OptOut();
  Tell(kConsent, false);
  MobileAds::TellNetwork("ConsentString", "");
}

void AdmobAdNetworkAdapter::SetDoNotSell(bool doNotSellValue) {
  Tell(kDoNotSell, doNotSellValue);
}

// ---- what it has

std::unique_ptr<AdNetworkAdapter> AdmobAdNetworkMediation::MakeAdapter() {
  return std::make_unique<AdmobAdNetworkAdapter>(framework::GlobalContext::Environment().maxSdkKey);
}

std::shared_ptr<BannerAdProvider> AdmobAdNetworkMediation::MakeBanner() {
  const std::string& unit = AdUnitIdConfig::Current()._bannerAdUnitId;
  if (!EnableFeatureTable::EnableBannerPreload()) return std::make_shared<AdMobBannerAdProvider>(unit);
  return std::make_shared<AdMobBannerPreloadAdProvider>(unit, AdConfigTable::PreloadBannerBufferSize());
}

AdMediation::Units AdmobAdNetworkMediation::MakeUnits(AdType type) {
  const AdUnitIdConfig& units = AdUnitIdConfig::Current();
  switch (type) {
    case AdType::AppOpenAd: return {std::make_shared<AdMobAppOpenAdProvider>(units.AppOpenAdUnitId())};
    case AdType::Interstitial:
      return {std::make_shared<AdMobInterstitialAdProvider>(units._singleInterstitialAdUnitId)};
    default: return {std::make_shared<AdMobRewardedVideoAdProvider>(units._singleRewardAdUnitId)};
  }
}

AdMediation::Preloaded AdmobAdNetworkMediation::MakePreloaded(AdType type) {
  if (!EnableFeatureTable::EnablePreloadApi()) return nullptr;
  const AdUnitIdConfig& units = AdUnitIdConfig::Current();
  const int size = AdConfigTable::PreloadBufferSize();
  switch (type) {
    case AdType::AppOpenAd:
      return std::make_shared<AdMobAppOpenAdPreloadProvider>(units.AppOpenAdUnitId(), "app_open_preload", 1);
    case AdType::Interstitial:
      return std::make_shared<AdMobInterstitialPreloadAdProvider>(units._singleInterstitialAdUnitId,
                                                                  "int_preload", size);
    default:
      return std::make_shared<AdMobRewardedPreloadAdProvider>(units._singleRewardAdUnitId, "rv_preload",
                                                              size);
  }
}

}  // namespace game
