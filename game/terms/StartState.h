#pragma once

#include "engine/base/PerRun.h"

namespace game {

// What the lowest rooms have to know of the start, which InitManager sees to.
class StartState {
 public:
  // All that the framework brings has started, alerts among it.
  static bool IsCorvexInit() { return *isCorvexInit; }
  static void SetCorvexInit() { *isCorvexInit = true; }
  // A table is missing from the configuration, so the game can't go on.
  static bool IsFlightBroken() { return *isFlightBroken; }
  static void SetFlightBroken() { *isFlightBroken = true; }

 private:
  static inline engine::PerRun<bool> isCorvexInit;
  static inline engine::PerRun<bool> isFlightBroken;
};

}  // namespace game
