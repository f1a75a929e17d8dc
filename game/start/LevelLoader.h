#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Says when a store is ready to be played.
class LevelLoader : public MonoInstance<LevelLoader> {
 public:
  static engine::FieldList<LevelLoader> Fields() { return {}; }

  void OnStart() override;
  void OnPause(bool isPaused) override;

 private:
  engine::FrameTask InitializeMap();
  void OnMapInitialized();
};

}  // namespace game
