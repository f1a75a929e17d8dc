#include "game/store/checkout/Payment.h"

#include <algorithm>

#include "game/growth/UpgradeManager.h"
#include "game/store/people/CustomerNeed.h"
#include "game/store/stations/ProducerManager.h"
#include "game/terms/Amount.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

// A newcomer whose only goods are free would never have money for others, so customers leave a coin.
bool IsEverythingFree(const ValueManager& values) {
  return std::ranges::all_of(ProducerManager::Instance().AvailableResourceTypes(),
                             [&](int item) { return values.GetItemPrice(item) == 0; });
}

}  // namespace

Payment Payment::For(const std::vector<CustomerNeed>& needs) {
  const ValueManager* values = ValueManager::Instance();
  if (!values) return {};
  const ValueManager::Total total = values->GetTotalMoneyAmountAndItemNumForCustomerNeeds(needs);
  const double boost = UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MONEY_EARNED_FROM_SALES);
  const bool isTip = total.totalMoneyAmount == 0 && total.itemNum > 0 && IsEverythingFree(*values);
  return {.money = isTip ? 1 : ToAmount(total.totalMoneyAmount * boost), .itemNum = total.itemNum};
}

}  // namespace game
