#pragma once

#include "engine/sound/SoundSource.h"
#include "game/shell/ManagerBase.h"

namespace game {

// What makes a store a place of its own.
class MapManager : public ManagerBase<MapManager> {
 public:
  engine::SoundClip tune;  // none leaves the one that is heard

  static auto Fields() { return ManagerBase::Fields() + engine::Fields<&MapManager::tune>(); }

  void OnStart() override;
};

}  // namespace game
