#include "game/stage/MainMenuButton.h"

#include "game/stage/GameJoystick.h"

namespace game {
namespace {

const engine::Registered<MainMenuButton> registeredMainMenuButton;

}  // namespace

void MainMenuButton::OnPressed(const engine::Touch& touch) {
  SetPressed(true);
  Button::OnPressed(touch);
}

void MainMenuButton::OnReleased(const engine::Touch& touch) {
  Button::OnReleased(touch);
  SetPressed(false);
}

// A menu that goes away under the finger must not keep the stick.
void MainMenuButton::OnDisabled() {
  Button::OnDisabled();
  SetPressed(false);
}

void MainMenuButton::SetPressed(bool isPressed) {
  if (std::exchange(isPressed_, isPressed) != isPressed)
    GameJoystick::OnPressMainMenuButton(isPressed, false);
}

}  // namespace game
