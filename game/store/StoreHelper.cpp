#include "game/store/StoreHelper.h"

#include "engine/base/Random.h"
#include "game/store/CashRegister.h"
#include "game/store/Shelf.h"
#include "game/store/UpgradeManager.h"

namespace game {
namespace {

const engine::Registered<StoreHelper> registered;

}  // namespace

void StoreHelper::OnStart() {
  UpgradeManager::Instance().SetRvBoost(UpgradeType::EXTRA_CUSTOMER, Crowd);
  for (CashRegister* cashRegister : Owner().FindAll<CashRegister>()) {
    cashRegister->IsCashierSet = cashRegister->CashierInRange = true;
  }
  StartTask(Deliver());
}

engine::FrameTask StoreHelper::Deliver() {
  engine::Random& random = engine::Random::Shared();
  while (true) {
    co_await engine::Seconds(random.Range(0.0f, 2 * SecondsBetweenDeliveries));
    const std::vector<Shelf*> shelves = Owner().FindAll<Shelf>();
    if (shelves.empty()) co_return;
    shelves[random.Range(0, static_cast<int>(shelves.size()))]->FillFullProducedItem();
  }
}

}  // namespace game
