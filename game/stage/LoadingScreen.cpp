#include "game/stage/LoadingScreen.h"

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LoadingScreen> registeredLoadingScreen;

constexpr float MAP_INIT_PROGRESS = 0.5f;  // the scene is there, but not ready

}  // namespace

void LoadingScreen::OnCreated() {
  MonoSingleton::OnCreated();
  engine::Facts::Add("loading", *this, [this] { return isLoaded && !Owner().IsActive() ? "no" : "yes"; });
  EventCenter::RegisterEvent<StartLoadingMapAssetEvent, &LoadingScreen::StartLoadingStore>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &LoadingScreen::StartLoadingOverworld>(this);
  EventCenter::RegisterEvent<OnSceneLoadedEvent, &LoadingScreen::OnSceneLoaded>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &LoadingScreen::OnSceneLoaded>(this);
  EventCenter::RegisterEvent<OnMapInitializedEvent, &LoadingScreen::OnMapInitialized>(this);
}

void LoadingScreen::SetProgress(float progress) {
  progressBar->Value = progress;
}

void LoadingScreen::StartLoading(bool toOverworld) {
  isFinishWaiting = false;
  isMapInitialized = false;
  isOverworld = toOverworld;
  Owner().SetActive(true);
  SetProgress(0);
  EventCenter::PostEvent<OnLoadingScreenShown>();
}

void LoadingScreen::OnSceneLoaded() {
  isLoaded = false;
  StartTask(WaitForLeastTime());
}

engine::FrameTask LoadingScreen::WaitForLeastTime() {
  for (float time = 0; time < leastTime; time += engine::Time::Delta()) {
    SetProgress(MAP_INIT_PROGRESS + (1 - MAP_INIT_PROGRESS) * time / leastTime);
    co_await engine::NextFrame();
  }
  leastTime = LOADING_TIME;
  isFinishWaiting = true;
  FinishWhenReady();
}

void LoadingScreen::OnMapInitialized() {
  isMapInitialized = true;
  FinishWhenReady();
}

void LoadingScreen::FinishWhenReady() {
  if (!isFinishWaiting || !isMapInitialized || isLoaded || finishLoadingFrameTask) return;
  StartTask(finishLoadingFrameTask, FinishLoading());
}

engine::FrameTask LoadingScreen::FinishLoading() {
  CleanReloadManager& reload = CleanReloadManager::Instance();
  while (reload.IsAwaitingChange()) co_await engine::NextFrame();
  if (!isOverworld && reload.CheckIfReloadAtStart()) co_return;
  if (auto* offers = Offers::Instance()) co_await offers->ShowAll(OfferMoment::Hidden);
  if (!isOverworld) Offers::Begin(OfferMoment::Arrival);
  EventCenter::PostEvent<OnLoadingScreenHidden>();
  OnLoadingEnd();
}

void LoadingScreen::OnLoadingEnd() {
  isLoaded = true;
  SetProgress(0);
  Owner().SetActive(false);
}

}  // namespace game
