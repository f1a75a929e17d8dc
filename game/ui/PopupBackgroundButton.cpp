/*
 * Turns a press into an event for whoever listens, unless the button is not interactable.
 */
#include "game/ui/PopupBackgroundButton.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<PopupBackgroundButton> registered;

}  // namespace

void PopupBackgroundButton::OnPressed(const engine::Touch&) {
  if (Interactable) framework::EventCenter::PostEvent<OnClickPopupBackground>();
}

}  // namespace game
