#pragma once

#include "game/terms/CurrencyType.h"

namespace game {

// What the player has of one currency: the only way to give him some, and to take it. The bars learn of every
// change and count to it.
//
//   if (Wallet::Of(CurrencyType::Gem).TrySpend(3)) ...
//
// What is bought is better a Purchase, which saves the payment and what it paid for together.
class Wallet {
 public:
  // Where a currency is kept. The room that has it registers that, once, with the code:
  //
  //   const Wallet::Registered registeredEnergy(CurrencyType::Energy, {.Amount = ..., .Change = ...});
  struct Keeper {
    int (*Amount)();
    void (*Change)(int change);           // never below 0; saved soon
    int (*ItemId)() = [] { return -1; };  // what a piece of it is in the pools
  };
  class Registered {
   public:
    Registered(CurrencyType type, const Keeper& keeper);
  };

  // One that nobody keeps is empty and stays so.
  static Wallet Of(CurrencyType type);
  // What the customers of the current store pay with: the player's money, or that of the live event whose
  // store it is.
  static Wallet OfStore();

  CurrencyType Type() const { return type_; }
  int ItemId() const { return keeper_->ItemId(); }
  int Amount() const { return keeper_->Amount(); }
  bool Has(int amount) const { return Amount() >= amount; }

  // Without `isNoAnim` a gain flies into its bar.
  void Gain(int amount, bool isNoAnim = false) const { Change(amount, isNoAnim); }
  // Takes all of it or nothing.
  bool TrySpend(int amount, bool isNoAnim = false) const;
  // Whoever takes some this way has looked whether it is there.
  void Change(int change, bool isNoAnim = false) const;

  // ---- in two steps: it is the player's already, and the bars count to it once it has reached him
  void Keep(int amount) const { keeper_->Change(amount); }
  void ShowFrom(int before, bool isNoAnim = true) const { Show(before, Amount(), isNoAnim); }
  // What the bars count to, whatever there is.
  void Show(int from, int to, bool isNoAnim = true) const;

 private:
  Wallet(CurrencyType type, const Keeper& keeper) : type_(type), keeper_(&keeper) {}

  CurrencyType type_;
  const Keeper* keeper_;
};

}  // namespace game
