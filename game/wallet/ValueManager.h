#pragma once

#include <vector>

#include "game/stage/ManagerBase.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct CustomerNeed;
struct OnResourceCollected;

// The wallets by the names of their currencies, and what goods cost. Whoever spends here has looked whether
// there is enough.
class ValueManager : public ManagerBase<ValueManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<ValueManager>(); }

  void ChangeMoneyAmount(int changeAmount, bool isNoAnim = false);
  void ChangeGemAmount(int changeAmount, bool isNoAnim = false);
  void ChangeRvTicketAmount(int changeAmount, bool isNoAnim = false);
  void ChangeNanoTokenAmount(int changeAmount, bool isNoAnim = false);

  // ---- for the debug menu
  void DebugSetMoneyAmount(int setAmount);
  void DebugSetGemAmount(int setAmount);
  void DebugSetRvTicketAmount(int setAmount);
  void DebugSetNanoTokenAmount(int setAmount);
  void DebugSetLiveEventMoney(int setAmount);  // adds it

  // ---- prices; nothing for an item that isn't known
  int GetItemPrice(int itemId) const;
  int GetCarDeliveryItemPrice(int itemId) const;
  float GetItemGenerationTime(int itemId) const;  // 1 for such an item
  struct Total {
    double totalMoneyAmount = 0;
    int itemNum = 0;
  };
  // Of what a customer has got.
  Total GetTotalMoneyAmountAndItemNumForCustomerNeeds(const std::vector<CustomerNeed>& customerNeeds) const;
  // The second list has the need of every item at the index of its id.
  int GetTotalMoneyAmountForCarDeliveryNeeds(const std::vector<int>& customerNeedTypes,
                                             const std::vector<CustomerNeed>& customerNeedsSortByType) const;

  void OnCreated() override;

 private:
  void OnCollected(OnResourceCollected& event);
};

}  // namespace game
