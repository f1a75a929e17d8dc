#pragma once

#include "framework/Singleton.h"
#include "game/terms/BattlePassRewardType.h"

namespace game {

// A season of rewards, for medals that the player earns.
class BattlePassManager : public framework::Singleton<BattlePassManager> {
 public:
  void Init() {}
  void DebugSetMedal(int /*medals*/) {}
  // How much better the season makes something, in percent.
  float GetSeasonalBuffValue(BattlePassRewardType /*type*/) const { return 0; }
};

}  // namespace game
