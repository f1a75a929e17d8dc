/*
 * Ends the game at a click and remembers that in a flag, so that OnDisabled passes on and logs
 * only an ordinary closing of the popup.
 */
#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Asks whether to leave the game.
class Quit : public BaseFunctionPopup {
 public:
  static auto Fields() { return BaseFunctionPopup::Fields() + engine::NoFields<Quit>(); }
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() + engine::Handlers<&Quit::OnClickQuitGame>();
  }

  void OnClickQuitGame();

  void OnDisabled() override;

 private:
  bool isQuitGame = false;
};

}  // namespace game
