/*
 * Gives no money and posts CheckIfShowPopupEvent at once, so its listeners needn't wait.
 */
#include "game/store/ValueManager.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<ValueManager> registered;

}  // namespace

void ValueManager::CheckIfGetStartUpMoney() {
  framework::EventCenter::PostEvent<CheckIfShowPopupEvent>();
}

}  // namespace game
