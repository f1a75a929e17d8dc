#include "game/ads/AppOpenAdsManager.h"

#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/LoadingScreen.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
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
