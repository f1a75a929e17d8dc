/*
 * Keeps the books for one line of an order and works out what a whole order costs. Prices are
 * applied to what was collected, not to what was wanted.
 */
#include "game/store/people/CustomerNeed.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/wallet/ValueManager.h"

namespace game {

void CustomerNeed::Collect(const std::vector<engine::SceneObject*>& items) {
  const int num = static_cast<int>(items.size());
  // Moves the number from one side to the other, so the total stays the same: one of three leaves
  // 2 still needed and 1 collected.
  NeedResourcesAmount -= num;
  CollectedResourcesAmount += num;
  filledResourceItems.insert(filledResourceItems.end(), items.begin(), items.end());
}

std::string CustomerNeed::ToText() const {
  return engine::Format("[{0}]: {1}/ {2}", ResourceId, CollectedResourcesAmount, TotalNeedResourcesAmount());
}

int CustomerNeed::GetRandomResourceId(const std::vector<int>& itemIds) {
  if (itemIds.empty()) return -1;
  return itemIds[engine::Random::Shared().Range(0, static_cast<int>(itemIds.size()))];
}

// ---- what it costs

ValueManager::Total ValueManager::GetTotalMoneyAmountAndItemNumForCustomerNeeds(
    const std::vector<CustomerNeed>& customerNeeds) const {
  Total total;
  for (const CustomerNeed& need : customerNeeds) {
    total.totalMoneyAmount += 1.0 * GetItemPrice(need.ResourceId) * need.CollectedResourcesAmount;
    total.itemNum += need.CollectedResourcesAmount;
  }
  return total;
}

int ValueManager::GetTotalMoneyAmountForCarDeliveryNeeds(
    const std::vector<int>& customerNeedTypes,
    const std::vector<CustomerNeed>& customerNeedsSortByType) const {
  int total = 0;
  for (const int itemId : customerNeedTypes) {
    // The list is indexed by item id, so good 14 needs at least 15 entries; with fewer, at throws.
    total += GetCarDeliveryItemPrice(itemId) *
             customerNeedsSortByType.at(static_cast<size_t>(itemId)).CollectedResourcesAmount;
  }
  return total;
}

}  // namespace game
