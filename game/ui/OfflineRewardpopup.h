#pragma once

#include "game/ui/BaseFunctionPopup.h"

namespace game {

// What the store has earned while the player was away.
class OfflineRewardpopup : public BaseFunctionPopup {
 public:
  // Whether the start of this run has asked for it.
  static bool hasCheckLoginOfflineReward();
  static void SetCheckedLogin();
};

}  // namespace game
