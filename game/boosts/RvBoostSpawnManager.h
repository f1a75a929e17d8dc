#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Lays boosts on the floor of a store, to be had for a video.
class RvBoostSpawnManager : public MonoInstance<RvBoostSpawnManager> {
 public:
  static engine::FieldList<RvBoostSpawnManager> Fields() { return {}; }

  void StartSpawningBoost() {}
};

}  // namespace game
