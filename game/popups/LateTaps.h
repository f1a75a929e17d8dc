#pragma once

#include "game/popups/PopupBackgroundButton.h"

namespace game {

// Takes the taps for a moment after a popup has begun to close: they were still meant for it, and what lies
// below may be a button, too. Whoever presses there to walk on does so. When it has closed by itself, he
// reaches for its X even later.
class LateTaps : public engine::Component {
 public:
  engine::Ref<PopupBackgroundButton> catcher;

  static auto Fields() { return engine::Fields<&LateTaps::catcher>(); }

  void OnStart() override;

 private:
  void Look();
  void OnClosedUnasked();
  engine::FrameTask Catch(double seconds);

  size_t popupNum_ = 0;
  engine::TaskHandle catching_;
};

}  // namespace game
