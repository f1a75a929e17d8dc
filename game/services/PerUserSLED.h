#pragma once

namespace game {

// Spares the device of a player whose game has frozen too often.
class PerUserSLED {
 public:
  static void Init() {}
  // True when an alert says that the game does so from now on.
  static bool TryShowStabilityPopup() { return false; }
  // It does so now, and the player may want it back as it was.
  static bool bCanUserOptOut() { return false; }
  static void DisableStabilityMode() {}
  static bool bActive() { return false; }
};

}  // namespace game
