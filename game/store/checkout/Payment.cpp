#include "game/store/checkout/Payment.h"

#include <algorithm>

#include "game/growth/UpgradeManager.h"
#include "game/store/people/CustomerNeed.h"
#include "game/terms/Amount.h"
#include "game/wallet/ValueManager.h"

namespace game {

Payment Payment::For(const std::vector<CustomerNeed>& needs) {
  const ValueManager* values = ValueManager::Instance();
  if (!values) return {};
  const ValueManager::Total total = values->GetTotalMoneyAmountAndItemNumForCustomerNeeds(needs);
  const double boost = UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MONEY_EARNED_FROM_SALES);
  // Who takes only free goods leaves a coin. A newcomer who has no others yet couldn't buy anything else.
  const int least = total.itemNum > 0 ? 1 : 0;
  return {.money = std::max(least, ToAmount(total.totalMoneyAmount * boost)), .itemNum = total.itemNum};
}

}  // namespace game
