#include "game/wallet/Wallet.h"

#include <map>

#include "framework/EventCenter.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/Constant.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const Wallet::Keeper kNobody{.Amount = [] { return 0; }, .Change = [](int) {}};

// Filled while the code is loaded, and never changed afterwards.
std::map<CurrencyType, Wallet::Keeper>& Keepers() {
  static std::map<CurrencyType, Wallet::Keeper> keepers;
  return keepers;
}

SaveDataManager& Player() {
  return SaveDataManager::Instance();
}

const Wallet::Registered registeredMoney(CurrencyType::Money,
                                         {.Amount = [] { return Player().CurrentMoney(); },
                                          .Change = [](int change) { Player().ChangeMoneyAmount(change); },
                                          .ItemId = [] { return Constant::MONEY_ITEM_ID; }});
const Wallet::Registered registeredGems(CurrencyType::Gem,
                                        {.Amount = [] { return Player().CurrentGem(); },
                                         .Change = [](int change) { Player().ChangeGemAmount(change); }});
const Wallet::Registered registeredTickets(
    CurrencyType::RvTicket, {.Amount = [] { return Player().CurrentRvTicket(); },
                             .Change = [](int change) { Player().ChangeRvTicketAmount(change); }});
const Wallet::Registered registeredTokens(
    CurrencyType::NanoToken, {.Amount = [] { return Player().CurrentNanoToken(); },
                              .Change = [](int change) { Player().ChangeNanoTokenAmount(change); }});

}  // namespace

Wallet::Registered::Registered(CurrencyType type, const Keeper& keeper) {
  Keepers().emplace(type, keeper);
}

Wallet Wallet::Of(CurrencyType type) {
  const auto found = Keepers().find(type);
  return {type, found == Keepers().end() ? kNobody : found->second};
}

Wallet Wallet::OfStore() {
  return Of(SceneLoader::IsLiveEventLevel() ? CurrencyType::LE_money : CurrencyType::Money);
}

bool Wallet::TrySpend(int amount, bool isNoAnim) const {
  if (!Has(amount)) return false;
  if (amount > 0) Change(-amount, isNoAnim);
  return true;
}

void Wallet::Change(int change, bool isNoAnim) const {
  // The only bar that isn't always there. What is spent is seen where that is done.
  CurrencyUIController* bars = CurrencyUIController::Instance();
  const bool isHidden = type_ == CurrencyType::NanoToken && bars && !bars->isNanoTokenShow();
  if (isHidden && change > 0) bars->ShowUI(type_, false);
  const int before = Amount();
  keeper_->Change(change);
  ShowFrom(before, isNoAnim);
}

void Wallet::Show(int from, int to, bool isNoAnim) const {
  framework::EventCenter::PostEvent(
      OnCurrencyUpdated{.initAmount = from, .targetAmount = to, .IsNoAnim = isNoAnim, .type = type_});
}

}  // namespace game
