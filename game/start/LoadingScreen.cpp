/*
 * Keeps the loading screen up until two things have happened, in either order: the least showing
 * time has passed and the map has reported itself initialized. Events drive it: a start event
 * resets the state and shows the screen, a scene event starts the timer, and whichever condition
 * comes last starts FinishLoading. For a store, that task may wait for a launch ad and offers a
 * tutorial or the popups before the screen goes away.
 */
#include "game/start/LoadingScreen.h"

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/boosts/AtmManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Events.h"
#include "game/tutorial/TutorialPointers.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LoadingScreen> registeredLoadingScreen;

constexpr float LOADING_TIME = 1;
constexpr float WAIT_AOA_LOADING_TIME = 3;
constexpr float MAP_INIT_PROGRESS = 0.5f;  // the scene is there, but not ready

}  // namespace

void LoadingScreen::OnCreated() {
  MonoSingleton::OnCreated();
  engine::Facts::Add("loading", *this, [this] { return isLoaded ? "no" : "yes"; });
  EventCenter::RegisterEvent<StartLoadingMapAssetEvent, &LoadingScreen::StartLoadingStore>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &LoadingScreen::StartLoadingOverworld>(this);
  EventCenter::RegisterEvent<OnSceneLoadedEvent, &LoadingScreen::OnSceneLoaded>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &LoadingScreen::OnSceneLoaded>(this);
  EventCenter::RegisterEvent<OnMapInitializedEvent, &LoadingScreen::OnMapInitialized>(this);
}

void LoadingScreen::SetProgress(float progress) {
  progressBar->Value = progress;
}

// Clears both conditions, so what an earlier load left behind cannot end this one. isLoaded is
// cleared later, when the scene has arrived.
void LoadingScreen::StartLoading(bool toOverworld) {
  isFinishWaiting = false;
  isMapInitialized = false;
  isOverworld = toOverworld;
  Owner().SetActive(true);
  SetProgress(0);
  if (!EnableFeatureTable::EnableLoadingScreenShowBannerAd()) AdsManager::Instance().HideBanner();
}

void LoadingScreen::OnSceneLoaded() {
  isLoaded = false;
  StartTask(WaitForLeastTime());
}

engine::FrameTask LoadingScreen::WaitForLeastTime() {
  const float least = AppOpenAdsManager::Instance().IsFirstTime() ? WAIT_AOA_LOADING_TIME : LOADING_TIME;
  for (float time = 0; time < least; time += engine::Time::Delta()) {
    // The second half of the bar follows the time, not real work: with a least time of 3 seconds,
    // 1.5 seconds give 0.5 + 0.5 * 0.5 = 0.75.
    SetProgress(MAP_INIT_PROGRESS + (1 - MAP_INIT_PROGRESS) * time / least);
    co_await engine::NextFrame();
  }
  isFinishWaiting = true;
  FinishWhenReady();
}

void LoadingScreen::OnMapInitialized() {
  isMapInitialized = true;
  FinishWhenReady();
}

void LoadingScreen::FinishWhenReady() {
  // Called from both sides, so the first caller finds the other condition unmet and returns. The
  // last two checks keep a repeated event from starting a second finish.
  if (!isFinishWaiting || !isMapInitialized || isLoaded || finishLoadingFrameTask) return;
  StartTask(finishLoadingFrameTask, FinishLoading());
}

engine::FrameTask LoadingScreen::FinishLoading() {
  AdsManager& ads = AdsManager::Instance();
  ads.WaitUntilSdkInitialized(engine::Callback<>::To<&AdsManager::TryShowBanner>(&ads));
  if (!isOverworld && !SceneLoader::IsLiveEventLevel()) AtmManager::Instance().Init();
  if (!isOverworld) {
    // A reload leaves before the hidden event and OnLoadingEnd, so the screen stays up and
    // isLoaded stays false.
    if (CleanReloadManager::Instance().CheckIfReloadAtStart()) co_return;
    co_await WaitForLaunchAd();
    AppOpenAdsManager::Instance().CheckIfShowFirstAd();
    TutorialCheck();
  }
  EventCenter::PostEvent<OnLoadingScreenHidden>();
  OnLoadingEnd();
}

engine::FrameTask LoadingScreen::WaitForLaunchAd() {
  const AppOpenAdsManager& ads = AppOpenAdsManager::Instance();
  if (AdsManager::Instance().IsLED() || PlayerPrefsProperties::HasIap() ||
      framework::GlobalContext::IsFirstLaunch())
    co_return;
  // Looks once a second. A limit of 3 checks at 0, 1 and 2 seconds and gives up at 3; a limit of 0
  // does not wait.
  for (int second = 0; second < AdConfigTable::AppOpenAdMaxWaitSec(); ++second) {
    if (!ads.IsFirstTime() || ads.IsAdAvailable()) co_return;
    co_await engine::Seconds(1);
  }
}

// Starts at most one tutorial, and asks for popups only if none has started. The upgrade tutorial
// comes first and its start is not checked. If the gacha tutorial is due but declines, the battle
// pass is not tried in its place.
void LoadingScreen::TutorialCheck() {
  using Saved = PlayerPrefsProperties;
  TutorialPointers* tutorials = TutorialPointers::Instance();
  if (EnableFeatureTable::EnableNewOnboradingToggle() && GameConfigTable::CanStartUpgradeTutorial() &&
      Saved::PlayerStackUpgradeLevel() == 0)
    return tutorials->StartUpgradeTutorial();
  if (Saved::IsFirstGacha() && GameConfigTable::CanStartGachaTutorial()) {
    if (tutorials->StartGachaTutorial()) return;
  } else if (Saved::isFirstBattlepassSkip() && GameConfigTable::CanStartBattlepassTutorial()) {
    if (tutorials->StartBattlePassTutorial()) return;
  }
  EventCenter::PostEvent<CheckIfShowPopupEvent>();
}

void LoadingScreen::OnLoadingEnd() {
  isLoaded = true;
  SetProgress(0);
  Owner().SetActive(false);
}

}  // namespace game
