#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// What a new player is offered for some days.
class StarterPackPopUp : public BaseFunctionPopup {
 public:
  // In this run.
  static bool isShowed() { return false; }
};

}  // namespace game
