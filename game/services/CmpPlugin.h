#pragma once

namespace game {

// The form on which players of some countries say what may be done with their data.
class CmpPlugin {
 public:
  // The player's country asks for it.
  static bool IsRequired() { return false; }
  // Lets him think again.
  static void ShowConsentRevocation() {}
};

}  // namespace game
