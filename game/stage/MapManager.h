#pragma once

#include "game/stage/ManagerBase.h"

namespace game {

class MapManager : public ManagerBase<MapManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<MapManager>(); }
};

}  // namespace game
