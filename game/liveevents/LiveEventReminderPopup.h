#pragma once

#include "engine/ui/Label.h"
#include "game/liveevents/LiveEventBasePopup.h"

namespace game {

// Announces the next event. Whoever wants to is told when it begins.
class LiveEventReminderPopup : public LiveEventBasePopup {
 public:
  engine::Ref<engine::Label> eventStartTimeText;
  engine::Ref<engine::SceneObject> registerButton;  // until he has pressed it
  engine::Ref<engine::SceneObject> registered;      // shown from then on

  static auto Fields() {
    return LiveEventBasePopup::Fields() +
           engine::Fields<&LiveEventReminderPopup::eventStartTimeText,
                          &LiveEventReminderPopup::registerButton, &LiveEventReminderPopup::registered>();
  }
  static engine::HandlerList Handlers() {
    return LiveEventBasePopup::Handlers() +
           engine::Handlers<&LiveEventReminderPopup::OnClickReminderButton>();
  }

  void OnClickReminderButton();
  void OnEnabled() override;

 private:
  void UpdateButton();
};

}  // namespace game
