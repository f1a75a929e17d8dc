#include "game/store/goods/CapacityReminder.h"

namespace game {
namespace {

const engine::Registered<CapacityReminder> registeredCapacityReminder;

}  // namespace

void CapacityReminder::SetReminderVisible(bool visible) {
  if (reminderText) reminderText->Owner().SetActive(visible && !isDisable);
}

bool CapacityReminder::CheckReminderVisible() const {
  return reminderText && reminderText->Owner().IsActive();
}

}  // namespace game
