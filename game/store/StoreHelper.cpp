/*
 * Initialises the store, sets the extra-customer boost to Crowd, and then keeps filling the shelf
 * with the fewest items. A round without stations or a shelf is skipped.
 */
#include "game/store/StoreHelper.h"

#include "engine/base/Random.h"
#include "game/shell/StoreManager.h"
#include "game/store/ProcessorsManager.h"
#include "game/store/Shelf.h"
#include "game/store/UpgradeManager.h"

namespace game {
namespace {

const engine::Registered<StoreHelper> registered;

}  // namespace

void StoreHelper::OnStart() {
  if (StoreManager* store = StoreManager::Instance()) store->Init();
  UpgradeManager::Instance().SetRvBoost(UpgradeType::EXTRA_CUSTOMER, Crowd);
  StartTask(Deliver());
}

engine::FrameTask StoreHelper::Deliver() {
  while (true) {
    // With SecondsBetweenDeliveries at 10, each wait lies between 0 and 20 seconds.
    co_await engine::Seconds(engine::Random::Shared().Range(0.0f, 2 * SecondsBetweenDeliveries));
    const ProcessorsManager* stations = ProcessorsManager::Instance();
    Shelf* shelf = stations ? stations->GetShelfWithLeastItem() : nullptr;
    if (shelf) shelf->FillFullProducedItem();
  }
}

}  // namespace game
