/*
 * Enters itself in the store's list of managers and then calls the store's Init, in that order so
 * that it is listed itself; without a store it does neither.
 */
#include "game/progression/MartExpansionManager.h"

#include "framework/EventCenter.h"
#include "game/shell/StoreManager.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<MartExpansionManager> registered;

}  // namespace

void MartExpansionManager::OnStart() {
  StoreManager* store = StoreManager::Instance();
  if (!store) return;
  store->managers.emplace_back(this);
  store->Init();
}

void MartExpansionManager::Init() {
  framework::EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

}  // namespace game
