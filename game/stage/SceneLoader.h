#pragma once

#include <memory>
#include <string>

#include "engine/scene/Scenes.h"
#include "framework/Singleton.h"
#include "game/save/CurrentPlace.h"

namespace game {

// Takes the game from one scene to the next. A scene that can't be loaded is told to the player, who may try
// again.
class SceneLoader : public framework::Singleton<SceneLoader> {
 public:
  // Dropped while a load runs. Without `isActivate` the scene waits for ActivateCurrentScene.
  void LoadScene(LoadSceneType type, bool isActivate);
  void ActivateCurrentScene();
  bool LoadSceneState() const { return static_cast<bool>(loadSceneFrameTask); }

  static std::string GetSceneName(LoadSceneType type);
  // Also while that scene is on its way. The first is the store of a live event.
  static bool IsLiveEventLevel() { return CurrentPlace::Get() == LoadSceneType::LiveEvent; }
  static bool IsOverworld() { return CurrentPlace::Get() == LoadSceneType::Overworld; }

 private:
  engine::FrameTask C_LoadScene(bool isActivate);
  engine::FrameTask C_ActivateCurrentScene();
  void OnLoadDone(engine::SceneLoad& load);
  void OfferRetry(bool isActivate);

  std::shared_ptr<engine::SceneLoad> loadSceneHandle;
  engine::TaskHandle loadSceneFrameTask;
};

}  // namespace game
