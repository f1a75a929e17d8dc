#pragma once

#include "engine/ui/Label.h"
#include "game/liveevents/LiveEventManager.h"

namespace game {

// What an event's button in the menu looks like. It tells how long the event goes on, and has a smaller
// button beside it that walks the player there.
class LiveEventAccessButton : public engine::Component {
 public:
  engine::Ref<engine::Label> liveEventTimerText;

  static auto Fields() { return engine::Fields<&LiveEventAccessButton::liveEventTimerText>(); }

  static engine::HandlerList Handlers() {
    return engine::Handlers<&LiveEventAccessButton::OnCLickAutoPathButton>();
  }

  void OnCLickAutoPathButton();

  void OnEnabled() override;

  // "1d 3h", and "23:05:09" on the last day.
  static std::string TextOf(engine::TimeSpan left);

 private:
  engine::FrameTask UpdateTimer();
};

}  // namespace game
