#pragma once

#include "engine/ui/Button.h"

namespace game {

// Switches a button off while the game is in the background, so that a press that began before does nothing.
// Nothing in the game uses it yet.
class MultitaskResetButton : public engine::Component {
 public:
  engine::Ref<engine::Button> button;

  static auto Fields() { return engine::Fields<&MultitaskResetButton::button>(); }

  void OnPause(bool isPaused) override;

 private:
  bool isEnabledBeforeMutiTask = false;
};

}  // namespace game
