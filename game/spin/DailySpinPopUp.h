#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// A wheel to turn for a reward, some times a day.
class DailySpinPopUp : public BaseFunctionPopup {
 public:
  static bool IsInit() { return false; }
  // Makes the wheel's segments of the rows that are in the configuration now.
  static void PrepareSpinSeedsAndRewardValue();
};

}  // namespace game
