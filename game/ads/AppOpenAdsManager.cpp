#include "game/ads/AppOpenAdsManager.h"

#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdmobAdNetworkMediation.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AdsManager.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/ParlivoPlugin.h"
#include "game/stage/LoadingScreen.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

engine::PerRun<bool> isShowingAd;

AdMediation* Mediation() {
  return AdmobAdNetworkMediation::Instance();
}

}  // namespace

void AppOpenAdsManager::Init() {
  if (isEnabled_ || !EnableFeatureTable::EnableAppOpenAds() || AdsManager::Instance().HasIapOrLED()) return;
  isEnabled_ = true;
  EventCenter::RegisterEvent<OnNonAdMultiTaskOutEvent, &AppOpenAdsManager::OnLeave>(this);
  EventCenter::RegisterEvent<OnNonAdMultiTaskInEvent, &AppOpenAdsManager::OnReturn>(this);
  EventCenter::RegisterEvent<NoAdsEvent>({this, [this](NoAdsEvent&) { DisableAds(); }});
  EventCenter::RegisterEvent<OnBoughtIapEvent>({this, [this](OnBoughtIapEvent&) { DisableAds(); }});
}

bool AppOpenAdsManager::IsShowingAd() {
  return *isShowingAd;
}

bool AppOpenAdsManager::IsAdAvailable() const {
  return Mediation() && Mediation()->IsAdOfAdTypeAvailable(AdType::AppOpenAd) &&
         (isFirstTimeNotShown || engine::Clock::UtcNow() >= nextShowingTime);
}

void AppOpenAdsManager::CheckIfShowFirstAd() {
  if (std::exchange(isChecked_, true) || PlayerPrefsProperties::SessionCount() <= 1) return;
  if (IsAdAvailable()) {
    ShowAppOpenAd("app_launch");
  } else {
    isFirstTimeNotShown = true;
  }
}

void AppOpenAdsManager::ShowAppOpenAd(const std::string& source) {
  if (PlayerPrefsProperties::HasIap() || !IsAdAvailable()) return;
  const AdMediation::Provider provider = Mediation()->GetAvailableAdOfType(AdType::AppOpenAd);
  if (!provider) return;
  *isShowingAd = true;
  isFirstTimeNotShown = false;
  provider->Show(source, {this, [](const AdProviderResult&) { *isShowingAd = false; }});
}

// Neither the game's own advertisements nor the chat with the support are other apps.
void AppOpenAdsManager::OnLeave() {
  isEnableShowAd = !ParlivoPlugin::IsOpen();
  nextShowingTime =
      engine::Clock::UtcNow() + engine::TimeSpan::FromSeconds(AdConfigTable::AppOpenAdCooldownSec());
}

void AppOpenAdsManager::OnReturn() {
  if (isEnabled_ && isChecked_ && std::exchange(isEnableShowAd, false)) ShowAppOpenAd("multi_task");
}

std::string AppOpenAdsManager::GetAdFillState() const {
  if (AdsManager::Instance().IsLED()) return "not met";
  if (PlayerPrefsProperties::HasIap()) return "exempt";
  return IsAdAvailable() ? "ready" : "no fill";
}

// ---- when the game offers it by itself

namespace {

// The banner waits for its turn, and the game a moment for an advertisement that comes with the start.
bool Always() {
  return true;
}
engine::FrameTask ShowLaunchAd() {
  AdsManager& ads = AdsManager::Instance();
  ads.WaitUntilSdkInitialized(engine::Callback<>::To<&AdsManager::TryShowBanner>(&ads));
  if (SceneLoader::IsOverworld()) co_return;
  AppOpenAdsManager& atStart = AppOpenAdsManager::Instance();
  const bool isWaiting =
      !ads.IsLED() && !PlayerPrefsProperties::HasIap() && !framework::GlobalContext::IsFirstLaunch();
  for (int second = 0; isWaiting && second < AdConfigTable::AppOpenAdMaxWaitSec(); ++second) {
    if (!atStart.IsFirstTime() || atStart.IsAdAvailable()) break;
    co_await engine::Seconds(1);
  }
  atStart.CheckIfShowFirstAd();
}
const Offer launchAd{OfferMoment::Hidden, 10, &Always, &ShowLaunchAd};

void HideBanner() {
  constexpr float WAIT_AOA_LOADING_TIME = 3;
  if (!EnableFeatureTable::EnableLoadingScreenShowBannerAd()) AdsManager::Instance().HideBanner();
  if (AppOpenAdsManager::Instance().IsFirstTime())
    LoadingScreen::Instance()->StayAtLeast(WAIT_AOA_LOADING_TIME);
}
const framework::Hears<OnLoadingScreenShown, &HideBanner> hidesBanner;

}  // namespace

}  // namespace game
