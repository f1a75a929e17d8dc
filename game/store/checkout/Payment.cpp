#include "game/store/checkout/Payment.h"

#include <cmath>

#include "game/growth/UpgradeManager.h"
#include "game/store/people/CustomerNeed.h"
#include "game/wallet/ValueManager.h"

namespace game {

Payment Payment::For(const std::vector<CustomerNeed>& needs) {
  const ValueManager* values = ValueManager::Instance();
  if (!values) return {};
  const ValueManager::Total total = values->GetTotalMoneyAmountAndItemNumForCustomerNeeds(needs);
  const double boost = UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MONEY_EARNED_FROM_SALES);
  return {.money = static_cast<int>(std::nearbyint(total.totalMoneyAmount * boost)),
          .itemNum = total.itemNum};
}

}  // namespace game
