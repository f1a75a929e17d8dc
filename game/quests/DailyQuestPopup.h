#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Today's quests.
class DailyQuestPopup : public BaseFunctionPopup {
 public:
  // It has not been shown at the start of this run.
  static bool isFirstTimeShowing() { return true; }
};

}  // namespace game
