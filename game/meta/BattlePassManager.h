#pragma once

#include "framework/Singleton.h"

namespace game {

// A season of rewards, for medals that the player earns.
class BattlePassManager : public framework::Singleton<BattlePassManager> {
 public:
  void Init() {}
  void DebugSetMedal(int /*medals*/) {}
};

}  // namespace game
