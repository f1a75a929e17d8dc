#pragma once

#include "engine/ui/RectPart.h"
#include "engine/ui/Touch.h"

namespace game {

// Takes the touches beside the popups.
class PopupBackgroundButton : public engine::RectPart, public engine::IPressable {
 public:
  bool Interactable = false;

  static auto Fields() { return engine::NoFields<PopupBackgroundButton>(); }

  void OnPressed(const engine::Touch& touch) override;
};

}  // namespace game
