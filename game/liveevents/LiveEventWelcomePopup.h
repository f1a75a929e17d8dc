#pragma once

#include "engine/ui/Label.h"
#include "game/liveevents/LiveEventBasePopup.h"

namespace game {

// Tells the player of the event that is on, and takes him there.
class LiveEventWelcomePopup : public LiveEventBasePopup {
 public:
  engine::Ref<engine::Label> remainTimeText;

  static auto Fields() {
    return LiveEventBasePopup::Fields() + engine::Fields<&LiveEventWelcomePopup::remainTimeText>();
  }
  static engine::HandlerList Handlers() {
    return LiveEventBasePopup::Handlers() + engine::Handlers<&LiveEventWelcomePopup::OnGoButtonClicked>();
  }

  void OnGoButtonClicked();
  void OnEnabled() override;

 protected:
  std::string LogCloseChoice() const override { return "clsoe"; }

 private:
  engine::FrameTask UpdateRemainTime();
};

}  // namespace game
