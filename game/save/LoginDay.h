#pragma once

#include "engine/base/PerRun.h"

namespace game {

// Whether this run is the first of the day: by the backend's clock, and by the device's. The start finds out.
struct LoginDay {
  bool isFirst = false;
  bool isFirstLocal = false;

  static LoginDay& Today() { return *today; }

 private:
  static inline engine::PerRun<LoginDay> today;
};

}  // namespace game
