/*
 * Looks for the popup only when the button is clicked, climbing from its own object through the
 * parents.
 */
#include "game/popups/PopupCloseButton.h"

#include "engine/ui/Button.h"
#include "game/popups/BasePopup.h"

namespace game {
namespace {

const engine::Registered<PopupCloseButton> registeredPopupCloseButton;

}  // namespace

void PopupCloseButton::OnStart() {
  if (auto* button = Find<engine::Button>()) {
    button->OnClick() += engine::Callback<>::To<&PopupCloseButton::Close>(this);
  }
}

void PopupCloseButton::Close() {
  // The nearest popup wins, one on the same object included; without any, the click does nothing.
  for (const engine::SceneObject* above = &Owner(); above; above = above->Parent()) {
    if (auto* popup = above->Find<BasePopup>()) return popup->OnClickCloseButton();
  }
}

}  // namespace game
