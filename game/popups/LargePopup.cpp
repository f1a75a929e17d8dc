/*
 * Tells the back button and the rest of the game when a large popup comes or goes. The count of
 * those that cover the game is shared by all instances, and changes before Tell reads it.
 */
#include "game/popups/LargePopup.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LargePopup> registeredLargePopup;
engine::PerRun<int> covering;  // one may open over another

}  // namespace

void LargePopup::OnEnabled() {
  if (const auto* popup = Find<BasePopup>()) type_ = popup->GetPopupType();
  if (CoversGame) ++*covering;
  Tell(true);
}

void LargePopup::OnDisabled() {
  // With two open, the first to go leaves 1 and the game stays covered; the second leaves 0.
  if (CoversGame) --*covering;
  Tell(false);
}

void LargePopup::Tell(bool isVisible) const {
  if (UsesBackButton) {
    EventCenter::PostEvent(SetMenuBackButtonVisibleEvent{.IsVisible = isVisible, .PopupType = type_});
  }
  if (CoversGame) EventCenter::PostEvent(UpdateFullScreenVisibleEvent{.IsVisible = *covering > 0});
}

}  // namespace game
