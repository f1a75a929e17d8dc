#pragma once

namespace game {

// For commands after which the game has to be started anew.
struct DebugQuit {
  // Once what was changed is saved.
  static void Soon();
};

}  // namespace game
