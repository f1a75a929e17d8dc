#pragma once

#include <glm/glm.hpp>

namespace app {

// Where the window stands on the player's screen, and how large it is.
class WindowPlace {
 public:
  // The largest one of the game's shape for which there is room, its title included.
  static glm::ivec2 FitInto(glm::ivec2 room);
  static glm::ivec2 FitScreen();

  // Where the player had it when he played last; else in the middle of what his screen has left for it.
  static void Restore();
  static void Keep();
};

}  // namespace app
