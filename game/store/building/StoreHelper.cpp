/*
 * Gets a store going without the rest of the game around it: it starts the store's manager if
 * there is one, sets how many customers come, and keeps a task running that fills shelves.
 */
#include "game/store/building/StoreHelper.h"

#include "engine/base/Random.h"
#include "game/growth/UpgradeManager.h"
#include "game/store/building/StoreManager.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

const engine::Registered<StoreHelper> registeredStoreHelper;

}  // namespace

void StoreHelper::OnStart() {
  if (StoreManager* store = StoreManager::Instance()) store->Init();
  UpgradeManager::Instance().SetRvBoost(UpgradeType::EXTRA_CUSTOMER, Crowd);
  StartTask(Deliver());
  if (CarsCome) CarDeliveryManager::Instance()->Open();
}

engine::FrameTask StoreHelper::Deliver() {
  for (size_t next = 0;; ++next) {
    // An even spread from 0 to twice the setting has the setting as its average: 10 gives waits of
    // 0 to 20 seconds.
    co_await engine::Seconds(engine::Random::Shared().Range(0.0f, 2 * SecondsBetweenDeliveries));
    // Looked up anew after each wait, as shelves may come and go meanwhile. With three of them,
    // rounds 0 to 3 fill shelves 0, 1, 2 and 0 again.
    const std::vector<Shelf*> shelves = Owner().FindAll<Shelf>();
    if (!shelves.empty()) shelves[next % shelves.size()]->FillFullProducedItem();
  }
}

}  // namespace game
