#pragma once

#include "framework/Singleton.h"

namespace game {

// Which shelves of which stores can't be emptied now.
class RvOverstockBoostRemainTimeManager : public framework::Singleton<RvOverstockBoostRemainTimeManager> {
 public:
  // In the current store.
  bool IsOverstockBoostActivated(int /*itemId*/) const { return false; }
  void ActivateOverstockBoost(int /*itemId*/) {}
};

}  // namespace game
