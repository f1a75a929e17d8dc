#pragma once

#include "engine/base/PerRun.h"

namespace game {

enum class LoadSceneType {
  CurrentMap = 0,
  LiveEvent = 1,
  Overworld = 2,
  UICanvas = 3,
  Init = 4,
};

// Where the player is, also while that scene is on its way. SceneLoader sets it.
class CurrentPlace {
 public:
  static LoadSceneType Get() { return *place; }
  static void Set(LoadSceneType type) { *place = type; }

 private:
  static inline engine::PerRun<LoadSceneType> place;
};

}  // namespace game
