#include "game/popups/PopupBackgroundButton.h"

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/stage/GameJoystick.h"

namespace game {
namespace {

const engine::Registered<PopupBackgroundButton> registeredPopupBackgroundButton;

}  // namespace

// Whoever presses beside a popup to be rid of it wants to go on, and does so with the same finger.
void PopupBackgroundButton::OnPressed(const engine::Touch& touch) {
  if (auto* stick = GameJoystick::Instance()) stick->TakeFinger(touch.finger);
  if (Interactable) framework::EventCenter::PostEvent<OnClickPopupBackground>();
}

}  // namespace game
