#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// How long the offers of the shop last.
class TimerManager : public MonoSingleton<TimerManager> {
 public:
  static engine::FieldList<TimerManager> Fields() { return {}; }

  void OnStarterPackUnlock() {}
};

}  // namespace game
