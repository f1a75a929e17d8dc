#pragma once

#include "engine/ui/Button.h"

namespace game {

// A button at the edge of the game. While it is held there is no stick; the player goes on as he did.
class MainMenuButton : public engine::Button {
 public:
  static auto Fields() { return Button::Fields() + engine::NoFields<MainMenuButton>(); }

  void OnPressed(const engine::Touch& touch) override;
  void OnReleased(const engine::Touch& touch) override;
  void OnDisabled() override;

 private:
  void SetPressed(bool isPressed);

  bool isPressed_ = false;
};

}  // namespace game
