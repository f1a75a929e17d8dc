/*
 * Starts the MAX SDK for the mediation and makes the parts that the mediation works with.
 * Initialize first tells the platform layer the bidding id, the consent and the user id, and only
 * then starts the SDK. The answer comes back through OnSdkInitialized, which logs it and hands it
 * to the base class. The Make methods read the current configuration when they are called, so it
 * has to be in place by then.
 */
#include "game/ads/MaxAdNetworkMediation.h"

#include "framework/ApplicationInfo.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"
#include "game/ads/AdUnitIdConfig.h"
#include "game/ads/MaxAdProviders.h"
#include "game/services/Localytics.h"
#include "game/services/TenjinHelper.h"
#include "platform/ads/AdBids.h"
#include "platform/ads/MobileAds.h"

namespace game {
namespace {

using platform::MobileAds;

const engine::Registered<MaxAdNetworkMediation> registeredMaxAdNetworkMediation;

}  // namespace

// ---- the service

void MaxAdNetworkAdapter::Initialize(const std::vector<AdType>& adTypes) {
  AdNetworkAdapter::Initialize(adTypes);
  platform::AdBids::Initialize(_amazonAppId);
  if (!framework::GlobalContext::Environment().enableCmpHelper) {  // else the form has the say
    framework::PrivacyHelper::Instance().IsOptOut() ? OptOut() : OptIn();
    SetDoNotSell(false);
  }
  MobileAds::TellNetwork("Max.UserId", framework::ApplicationInfo::Udid());
  const auto answer = engine::Callback<bool>::To<&MaxAdNetworkAdapter::OnSdkInitialized>(this);
  MobileAds::Initialize([answer](const auto& adapters) {
    // Only the flag is captured, because the adapters are a reference that may be gone when the
    // queued call runs. An empty optional means that the start has failed.
    MobileAds::ExecuteInUpdate([answer, isSuccess = adapters.has_value()] { answer(isSuccess); });
  });
}

void MaxAdNetworkAdapter::OnSdkInitialized(bool isSuccess) {
  // There may be no mediation at this point; the start is then logged as a first try.
  const auto* mediation = MaxAdNetworkMediation::Instance();
  Localytics::Log_Ad_Init("Applovin", isSuccess, mediation && mediation->IsRetry());
  // Subscribed before the base class hears of the success, and so before anything that it starts
  // in answer.
  if (isSuccess) TenjinHelper::SubscribeImpressions();
  OnAdNetworkInitialized(isSuccess);
}

void MaxAdNetworkAdapter::OptIn() {
  AdNetworkAdapter::OptIn();
  MobileAds::TellNetwork("Max.HasUserConsent", "true");
}

void MaxAdNetworkAdapter::OptOut() {
  AdNetworkAdapter::OptOut();
  MobileAds::TellNetwork("Max.HasUserConsent", "false");
}

void MaxAdNetworkAdapter::SetDoNotSell(bool doNotSellValue) {
  MobileAds::TellNetwork("Max.DoNotSell", doNotSellValue ? "true" : "false");
}

// ---- what it has

std::unique_ptr<AdNetworkAdapter> MaxAdNetworkMediation::MakeAdapter() {
  return std::make_unique<MaxAdNetworkAdapter>(framework::GlobalContext::Environment().maxSdkKey,
                                               AmazonApsAppConfiguration::Current()._appId);
}

std::shared_ptr<BannerAdProvider> MaxAdNetworkMediation::MakeBanner() {
  // The banner has a single unit, whatever the option for multiple ads says.
  return std::make_shared<MaxBannerAdProvider>(AdUnitIdConfig::Current()._bannerAdUnitId,
                                               AmazonApsAppConfiguration::Current()._bannerSlotId,
                                               Options().manualBannerRefreshInterval);
}

AdMediation::Units MaxAdNetworkMediation::MakeUnits(AdType type) {
  using Texts = std::vector<std::string>;
  const AdUnitIdConfig& ids = AdUnitIdConfig::Current();
  const AmazonApsAppConfiguration& slots = AmazonApsAppConfiguration::Current();
  const bool areMany = Options().isEnableMultiAds;
  Units units;
  if (type == AdType::Interstitial) {
    // High, middle and low units are added in this order, and the list keeps it: whoever takes the
    // first ready one, as the rough mode of MultiAdHandler does, prefers the high one. All three
    // share one slot id. The loop keeps the temporary list alive until it ends.
    for (const std::string& id :
         areMany ? Texts{ids.HighIntAdUnitId(), ids.MidIntAdUnitId(), ids.LowIntAdUnitId()}
                 : Texts{ids._singleInterstitialAdUnitId}) {
      units.push_back(std::make_shared<MaxInterstitialAdProvider>(id, slots._interstitialSlotId));
    }
  } else if (type == AdType::RewardedVideo) {
    for (const std::string& id :
         areMany ? Texts{ids.HighRewardAdUnitId(), ids.MidRewardAdUnitId(), ids.LowRewardAdUnitId()}
                 : Texts{ids._singleRewardAdUnitId}) {
      units.push_back(std::make_shared<MaxRewardedVideoAdProvider>(id, slots._rewardedVideoSlotId));
    }
  }
  // Stays empty for other types.
  return units;
}

}  // namespace game
