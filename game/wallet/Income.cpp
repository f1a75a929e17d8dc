#include "game/wallet/Income.h"

#include "framework/EventCenter.h"
#include "game/services/Localytics.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

void Gain(CurrencyType currency, int amount) {
  if (amount > 0) Wallet::Of(currency).Gain(amount);
}

}  // namespace

void Income::Give() const {
  Gain(CurrencyType::Money, Money);
  Gain(CurrencyType::RvTicket, Tickets);
  Gain(CurrencyType::Gem, Gems);
  if (Money > 0) {
    EventCenter::PostEvent<OnClaimCashEvent>();
  } else if (Tickets > 0) {
    EventCenter::PostEvent<OnClaimItemEvent>();
  } else if (Gems > 0) {
    EventCenter::PostEvent<OnClaimGemsEvent>();
  }
  Tell(IAPLoggingState::Success);
}

void Income::Tell(IAPLoggingState state, const std::string& error) const {
  const char* type = Money > 0 ? "coin" : Tickets > 0 ? "fastpass" : "gem";
  Localytics::Log_LTVIncome(state, type, ItemId, Money, Gems, Tickets, 0, Source, error);
}

}  // namespace game
