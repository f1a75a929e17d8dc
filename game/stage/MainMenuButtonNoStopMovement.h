#pragma once

#include "game/stage/MainMenuButton.h"

namespace game {

// For templates that name it so. No button of the menu stops the player any more.
class MainMenuButtonNoStopMovement : public MainMenuButton {
 public:
  static auto Fields() { return MainMenuButton::Fields() + engine::NoFields<MainMenuButtonNoStopMovement>(); }
};

}  // namespace game
