#include "game/ads/RvPurchase.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/popups/PopupEvents.h"
#include "game/save/SaveTogether.h"
#include "game/services/Localytics.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/WalletEvents.h"

namespace game {

using framework::EventCenter;

void RvPurchase::Buy(RvPayment payment, const engine::Callback<bool>& callback) const {
  payment == RvPayment::Gem ? EventCenter::PostEvent<OnMenuSpendGemsEvent>()
                            : EventCenter::PostEvent<OnUIInteractEvent>();
  Tell(IAPLoggingState::Attempt);
  if (payment != RvPayment::Video) return callback(Pay(payment));
  AdsManager& ads = AdsManager::Instance();
  if (ads.TakesTicket(Button)) TellOfTicket();
  const auto finish = [offer = *this, callback](bool isWatched) {
    if (isWatched) SaveTogether(offer.Grant);
    offer.Tell(isWatched ? IAPLoggingState::Success : IAPLoggingState::Fail,
               isWatched ? "" : AdsManager::Instance().ErrorLogString());
    callback(isWatched);
  };
  ads.ShowRewardedVideoAd(Placement, ItemType, ItemId, {&ads, finish}, Button);
}

bool RvPurchase::Pay(RvPayment payment) const {
  const bool isTicket = payment == RvPayment::Ticket;
  const Purchase purchase{.Currency = isTicket ? CurrencyType::RvTicket : CurrencyType::Gem,
                          .Price = payment.Price,
                          .Source = Source,
                          .ItemType = payment == RvPayment::Free ? "" : ItemType,
                          .ItemId = ItemId,
                          .Grant = Grant};
  if (!purchase.TryBuy()) return false;
  Tell(IAPLoggingState::Success);
  return true;
}

void RvPurchase::Tell(IAPLoggingState state, const std::string& error) const {
  if (Log) Log(state, error);
}

void RvPurchase::TellOfTicket() const {
  const auto [source, type, id] = Ticket.value_or(LoggedTicket{Source, ItemType, ItemId});
  Localytics::Log_LTVExpense(IAPLoggingState::Attempt, type, id, CurrencyType::RvTicket, 1, source);
}

}  // namespace game
