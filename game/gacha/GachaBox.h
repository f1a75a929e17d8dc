#pragma once

#include "game/ads/RvPurchase.h"
#include "game/gacha/GachaItemList.h"
#include "game/terms/GachaBoxType.h"

namespace game {

// A box that holds one of many things, and the one way to open it: what is in it is drawn first, so that
// nobody pays for an empty one; the payment and the prize are in one save; then the player sees it.
class GachaBox {
 public:
  explicit GachaBox(GachaBoxType type) : type_(type) {}

  // Not with nothing in it that this version can show.
  bool IsOffered() const;
  static bool IsAnyOffered();
  // In gems. One that is the player's already costs none, and is opened before he pays for another.
  int Price() const;
  float GetChance(GachaItemCategory category) const;
  // The player may open it for nothing now.
  bool IsFree() const;

  // Nothing changes when it can't be paid for, or holds nothing.
  void Open(RvPayment payment) const;

 private:
  void OpenNow(const GachaItemList::Row& prize, RvPayment payment) const;
  void UseUp(RvPayment payment) const;
  // The very first one, which is a gift.
  bool IsFirst() const;
  GachaItemList::Row FirstPrize() const;
  GachaItemList::Row Draw() const;
  bool HoldsAnything() const;
  // As the analytics call its prize.
  std::string LogId(RvPayment payment) const;

  GachaBoxType type_;
};

}  // namespace game
