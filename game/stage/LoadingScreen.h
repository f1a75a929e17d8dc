#pragma once

#include "engine/ui/Bar.h"
#include "game/stage/MonoInstance.h"

namespace game {

// Covers everything while a store or the town is loaded, at least for a moment, and until it has said that it
// is ready, and what was due behind it has been done.
class LoadingScreen : public MonoSingleton<LoadingScreen> {
 public:
  engine::Ref<engine::Bar> progressBar;

  static auto Fields() { return engine::Fields<&LoadingScreen::progressBar>(); }

  // Also before there is any.
  static bool IsShown() { return Instance() && Instance()->Owner().IsActive(); }

  void SetProgress(float progress);
  // This time it stays at least that long.
  void StayAtLeast(float seconds) { leastTime = std::max(leastTime, seconds); }
  // It is out of sight again.
  bool IsLoaded() const { return isLoaded; }

  void OnCreated() override;

 private:
  void StartLoadingStore() { StartLoading(false); }
  void StartLoadingOverworld() { StartLoading(true); }
  void StartLoading(bool toOverworld);
  void OnSceneLoaded();
  void OnMapInitialized();
  engine::FrameTask WaitForLeastTime();
  void FinishWhenReady();
  engine::FrameTask FinishLoading();
  void OnLoadingEnd();

  static constexpr float LOADING_TIME = 1;
  float leastTime = LOADING_TIME;
  bool isFinishWaiting = false;  // the least time is over
  bool isMapInitialized = false;
  bool isLoaded = false;
  bool isOverworld = false;
  engine::TaskHandle finishLoadingFrameTask;
};

}  // namespace game
