#include "game/wallet/Purchase.h"

#include "game/save/SaveTogether.h"
#include "game/services/Localytics.h"

namespace game {

bool Purchase::TryBuy() const {
  Attempt();
  return Pay();
}

bool Purchase::Pay() const {
  if (!CanPay()) return Fail("insufficient_balance");
  SaveTogether([this] {
    Wallet::Of(Currency).TrySpend(Price, IsNoAnim);
    if (Grant) Grant();
  });
  Tell(IAPLoggingState::Success);
  return true;
}

bool Purchase::Fail(const std::string& error) const {
  Tell(IAPLoggingState::Fail, error);
  return false;
}

void Purchase::Tell(IAPLoggingState state, const std::string& error) const {
  if (!ItemType.empty()) {
    Localytics::Log_LTVExpense(state, ItemType, ItemId, Currency, Price, Source, error);
  }
  if (Log) Log(state, error);
}

}  // namespace game
