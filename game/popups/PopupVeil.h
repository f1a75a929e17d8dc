#pragma once

#include "engine/ui/Widget.h"

namespace game {

// Dims the popups that lie below another one, so that it is plain which of them is meant.
class PopupVeil : public engine::Component {
 public:
  engine::Ref<engine::Widget> veil;  // among the popups

  static auto Fields() { return engine::Fields<&PopupVeil::veil>(); }

  void OnStart() override;

 private:
  void Place();
  void Show(bool isShown);
  engine::FrameTask FadeOut();

  bool isShown_ = false;
  engine::TaskHandle fading_;
};

}  // namespace game
