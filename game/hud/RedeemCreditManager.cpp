#include "game/hud/RedeemCreditManager.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {

void RedeemCreditManager::CheckRedeem() {
  framework::EventCenter::PostEvent<CheckIfShowPopupEvent>();
}

}  // namespace game
