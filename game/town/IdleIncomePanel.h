#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Where the player collects what his stores have earned.
class IdleIncomePanel : public BaseFunctionPopup {
 public:
  // It has not been shown at the start of this run.
  static bool IsFirstTimeShowing();
  static void SetShown();
};

}  // namespace game
