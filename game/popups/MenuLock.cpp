/*
 * Posts LockMainMenuEvent only when the state really changes: setting true twice sends one event.
 */
#include "game/popups/MenuLock.h"

#include <utility>

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"

namespace game {

void MenuLock::Set(bool isLocked) {
  if (std::exchange(isLocked_, isLocked) == isLocked) return;
  framework::EventCenter::PostEvent(LockMainMenuEvent{.IsLock = isLocked});
}

}  // namespace game
