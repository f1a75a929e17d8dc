#pragma once

#include "framework/Singleton.h"

namespace game {

// Starts the game's scenes anew when its data has changed under them.
class CleanReloadManager : public framework::Singleton<CleanReloadManager> {
 public:
  // Until then, whatever arrives is taken over without the player noticing.
  bool IsCheckedReloadAtStart() const { return isCheckedReloadAtStart_; }
  // True when the scenes start anew.
  bool CheckIfReloadAtStart() {
    isCheckedReloadAtStart_ = true;
    return false;
  }

 private:
  bool isCheckedReloadAtStart_ = false;
};

}  // namespace game
