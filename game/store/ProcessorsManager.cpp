/*
 * Registers the manager and, on Init, does nothing but post OnMangerBaseInStoreInitEvent to
 * whoever listens.
 */
#include "game/store/ProcessorsManager.h"

#include "framework/EventCenter.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<ProcessorsManager> registered;

}  // namespace

void ProcessorsManager::Init() {
  framework::EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

}  // namespace game
