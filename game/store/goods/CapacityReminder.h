#pragma once

#include "engine/ui/Label.h"

namespace game {

// The sign above what the player carries: his hands are full.
class CapacityReminder : public engine::Component {
 public:
  engine::Ref<engine::Label> reminderText;
  bool isDisable = false;  // it never shows

  static auto Fields() {
    return engine::Fields<&CapacityReminder::reminderText, &CapacityReminder::isDisable>();
  }

  void SetInHandMaxReminderPosition(const glm::vec3& position) { Owner().SetLocalPosition(position); }
  void SetReminderVisible(bool visible);
  bool CheckReminderVisible() const;
};

}  // namespace game
