#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// How the player does among others.
class LeaderboardManager : public MonoSingleton<LeaderboardManager> {
 public:
  static engine::FieldList<LeaderboardManager> Fields() { return {}; }

  void ResetLocalScore() {}
};

}  // namespace game
