#pragma once

#include "framework/Singleton.h"
#include "game/boosts/AtmAds.h"

namespace game {

// The machines in a store that give money for a video.
class AtmManager : public framework::Singleton<AtmManager> {
 public:
  void Init() {}
  // The one nearest to the player; none where there is none.
  AtmAds* TargetAtm() const { return nullptr; }
  void FindTargetAtm() {}
};

}  // namespace game
