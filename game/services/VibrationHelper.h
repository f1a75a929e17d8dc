#pragma once

#include "framework/Singleton.h"

namespace game {

// Lets the device be felt.
class VibrationHelper : public framework::Singleton<VibrationHelper> {
 public:
  bool HasVibrator() const { return false; }
};

}  // namespace game
