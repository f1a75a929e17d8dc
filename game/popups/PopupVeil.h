#pragma once

#include "engine/ui/Widget.h"
#include "game/popups/PopupBackgroundButton.h"

namespace game {

// Lies over the popups below another one: it dims them, so that it is plain which is meant, and keeps the
// finger from them.
class PopupVeil : public engine::Component {
 public:
  engine::Ref<engine::Widget> veil;  // among the popups
  engine::Ref<PopupBackgroundButton> catcher;

  static auto Fields() { return engine::Fields<&PopupVeil::veil, &PopupVeil::catcher>(); }

  void OnStart() override;

 private:
  void Place();
  void Show(bool isShown);
  engine::FrameTask FadeIn();
  engine::FrameTask FadeOut();

  bool isShown_ = false;
  engine::TaskHandle fading_;
};

}  // namespace game
