#pragma once

#include "framework/SaveData.h"

namespace framework {

// What belongs to a device and not to the game that is played on it: it stays there, whatever save comes from
// elsewhere.
struct DeviceValues {
  // The copy as this device would have it, whose save is `own`.
  static SaveData PutInto(SaveData copy, SaveData own);
};

}  // namespace framework
