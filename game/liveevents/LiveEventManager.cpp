#include "game/liveevents/LiveEventManager.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {

using framework::EventCenter;

void LiveEventManager::CheckIfShowResulPopup() {
  EventCenter::PostEvent<CheckIfShowPopupEvent>();
}
void LiveEventManager::CheckIfShowWelcomePopup() {
  EventCenter::PostEvent<CheckIfShowPopupEvent>();
}
void LiveEventManager::CheckIfShowPreRegPopup() {
  EventCenter::PostEvent<CheckIfShowPopupEvent>();
}

}  // namespace game
