#pragma once

#include <string>

namespace game {

// Spares the device of a player whose game has frozen too often: from the next start on it counts as a weak
// one. He is told, and may have it back as it was, once.
class PerUserSLED {
 public:
  // Once in a run, before anything asks for the kind of device.
  static void Init();

  static bool bActive();
  // "user_sled", "device_sled" when the device is weak by itself, "opt_out", or nothing.
  static std::string strUserSLEDState();

  // True when an alert says that the mode is on, which it does once each time that it begins.
  static bool TryShowStabilityPopup();
  static bool bCanUserOptOut();
  // From the next start on.
  static void DisableStabilityMode();
};

}  // namespace game
