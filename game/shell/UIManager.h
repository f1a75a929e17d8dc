#pragma once

namespace game {

class SideMenu;

// The interface around the game.
class UIManager {
 public:
  // None before its scene is loaded.
  static UIManager* Instance() { return nullptr; }

  SideMenu* sideMenu = nullptr;
};

}  // namespace game
