#pragma once

#include "engine/base/PerRun.h"

namespace game {

// Sees the game through its start.
class InitManager {
 public:
  // All that the framework brings has started, alerts among it.
  static bool IsCorvexInit() { return *isCorvexInit; }
  static void SetCorvexInit() { *isCorvexInit = true; }
  // A table is missing from the configuration, so the game can't go on.
  static bool IsFlightBroken() { return *isFlightBroken; }
  static void SetFlightBroken() { *isFlightBroken = true; }

 private:
  static engine::PerRun<bool> isCorvexInit;
  static engine::PerRun<bool> isFlightBroken;
};

}  // namespace game
