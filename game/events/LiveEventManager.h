#pragma once

#include <string>

#include "framework/Singleton.h"
#include "game/tables/config/Constant.h"

namespace game {

// Stores that are open for some days only.
class LiveEventManager : public framework::Singleton<LiveEventManager> {
 public:
  // That of the event's store scene and tables too.
  const std::string& CurrentEventName() const { return currentEventName_; }
  void CheckIfInit() {}
  bool IsEventStarted() const { return false; }

  // ---- the event's own money, with which its store pays
  int MoneyAmount() const { return 0; }
  void ChangeMoneyAmount(int /*amount*/, bool /*isNoAnim*/, bool /*updateUI*/) {}
  int TotalEnergy() const { return 0; }
  void ChangeEnery(int /*amount*/, bool /*isNoAnim*/, bool /*updateUI*/) {}
  int CurrentEventMoneyItemId() const { return Constant::MONEY_ITEM_ID; }

  void LogEnterStore() {}
  void LogExitStore() {}

  // Checks at the start of a store. CheckIfShowPopupEvent follows each, at once when it has nothing to show.
  void CheckIfShowResulPopup();
  void CheckIfShowWelcomePopup();
  void CheckIfShowPreRegPopup();

 private:
  std::string currentEventName_;
};

}  // namespace game
