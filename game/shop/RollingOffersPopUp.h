#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Offers of which each opens the next.
class RollingOffersPopUp : public BaseFunctionPopup {
 public:
  static bool IsInit() { return false; }
  static void Init() {}
  // It has not been shown at the start of this run.
  static bool IsFirstTimeShowing() { return true; }
};

}  // namespace game
