/*
 * Posts OnMangerBaseInStoreInitEvent from Init, so that listeners hear when this manager is
 * initialised.
 */
#include "game/store/CustomerManager.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<CustomerManager> registered;

}  // namespace

void CustomerManager::Init() {
  framework::EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

}  // namespace game
