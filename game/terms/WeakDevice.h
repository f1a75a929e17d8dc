#pragma once

#include "engine/base/PerRun.h"

namespace game {

// Whether the device is a weak one, as AdsManager has found out: everything that is only for the eye is left
// out there, such as fades, flights and bouncing popups.
class WeakDevice {
 public:
  static bool Is() { return *isWeak; }
  static void Set(bool isWeakDevice) { *isWeak = isWeakDevice; }

 private:
  static inline engine::PerRun<bool> isWeak;
};

}  // namespace game
