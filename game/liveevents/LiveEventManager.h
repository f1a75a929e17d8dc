#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "engine/ui/Icon.h"
#include "framework/Singleton.h"
#include "game/tables/Constant.h"
#include "game/terms/LiveEventIconType.h"
#include "game/terms/LiveEventPopupType.h"

namespace game {

// Stores that are open for some days only.
class LiveEventManager : public framework::Singleton<LiveEventManager> {
 public:
  // That of the event's store scene and tables too.
  const std::string& CurrentEventName() const { return currentEventName_; }
  void CheckIfInit() {}
  bool IsEventStarted() const { return false; }
  // It is over, and what was earned can still be spent.
  bool IsInEventShopPeriod() const { return false; }

  // ---- the event's own money, with which its store pays
  int MoneyAmount() const { return 0; }
  void ChangeMoneyAmount(int /*amount*/, bool /*isNoAnim*/, bool /*updateUI*/) {}
  int CurrentEventMoneyItemId() const { return Constant::MONEY_ITEM_ID; }

  // ---- its energy, which some of its nodes are paid with
  int TotalEnergy() const { return 0; }
  void ChangeEnery(int /*amount*/, bool /*isNoAnim*/, bool /*updateUI*/) {}
  void GainNodeUnlockEnergy() {}
  int CurrentEventEnergyItemId() const { return Constant::INVALID_ID; }
  // What was paid for a node so far.
  int GetNodeStoredCurrency(const std::string& /*nodeKey*/) const { return 0; }
  void StoreCurrencyToNode(const std::string& /*nodeKey*/, int /*amount*/) {}

  // ---- its pictures and popups; without an event there is no picture, and a popup closes at once
  engine::IconRef GetIcon(LiveEventIconType /*type*/) const { return {}; }
  void ShowCurrentEventPopup(LiveEventPopupType /*type*/, engine::Callback<> /*onShow*/ = {},
                             engine::Callback<> onClose = {}) {
    onClose();
  }

  // He has all that the store sells and both things to wear.
  bool IfStoreComplete() const { return false; }
  void LogEnterStore() {}
  void LogExitStore() {}

 private:
  std::string currentEventName_;
};

}  // namespace game
