#pragma once

namespace game {

// The popup with the player's settings.
class Settings {
 public:
  // The support chat is open, or was a moment ago.
  static bool isUsingParlivo() { return false; }
};

}  // namespace game
