#pragma once

#include <functional>
#include <string>

#include "game/terms/IAPLoggingState.h"
#include "game/wallet/Wallet.h"

namespace game {

// One thing that the player can buy, and all that happens when he does. A button asks it for its colour.
//
//   const Purchase cat{.Currency = CurrencyType::Gem, .Price = 300,
//                      .Source = "iap_store", .ItemType = "pet", .ItemId = "store_epic_cat",
//                      .Grant = [] { SaveDataManager::Instance().UnlockPet(0, true); }};
//   buyButton->Interactable = cat.CanPay();
//   if (cat.TryBuy()) ShowCat();
struct Purchase {
  CurrencyType Currency = CurrencyType::Money;
  int Price = 0;  // 0 is free

  // ---- how the analytics call it; without a type they aren't told
  std::string Source;  // where it is sold
  std::string ItemType;
  std::string ItemId;
  // What else they learn at each step, such as the income that is bought. `error` is empty unless it failed.
  std::function<void(IAPLoggingState state, const std::string& error)> Log;

  // What he gets. It is in the save together with the payment, or neither is.
  std::function<void()> Grant;
  bool IsNoAnim = false;  // of the bar

  bool CanPay() const { return Price >= 0 && Wallet::Of(Currency).Has(Price); }

  // Takes the price and grants it. False when he can't pay, and then nothing has changed.
  bool TryBuy() const;

  // ---- the same in steps, where something comes between the wish and the payment
  void Attempt() const { Tell(IAPLoggingState::Attempt); }
  bool Pay() const;
  // Always false, for whoever returns it.
  bool Fail(const std::string& error) const;

 private:
  void Tell(IAPLoggingState state, const std::string& error = {}) const;
};

}  // namespace game
