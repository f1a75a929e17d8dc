#pragma once

#include "engine/ui/Toggle.h"
#include "game/ui/BaseFunctionPopup.h"

namespace game {

// The popup with the player's settings.
class Settings : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Toggle> musicToggle;
  engine::Ref<engine::Toggle> soundToggle;
  engine::Ref<engine::Toggle> tutorialToggle;

  static auto Fields() {
    return BaseFunctionPopup::Fields() +
           engine::Fields<&Settings::musicToggle, &Settings::soundToggle, &Settings::tutorialToggle>();
  }
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() +
           engine::Handlers<&Settings::ToggleMusic, &Settings::ToggleSound, &Settings::ToggleTutorialArrow>();
  }

  // The support chat is open, or was a moment ago.
  static bool isUsingParlivo() { return false; }

  void ToggleMusic();
  void ToggleSound();
  void ToggleTutorialArrow();

  void OnCreated() override;
};

}  // namespace game
