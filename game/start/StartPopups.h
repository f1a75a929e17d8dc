#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// What the player may be shown when he enters a store or comes back to the game. Each check at the start
// opens at most one popup; CheckIfShowPopupEvent follows once it has closed, or at once when there is nothing
// to show.
class StartPopups : public MonoInstance<StartPopups> {
 public:
  static engine::FieldList<StartPopups> Fields() { return {}; }

  // ---- at the start, in this order
  void CheckIfShowComebackRewardPopUp();
  void OfflinePopupLoginCheck();
  void CheckIfShowRollingOfferPopUpAtStart();
  void CheckIfShowDailySpinPopUpAtStart();
  void CheckIfShowDailyQuestPopupAtStart();
  void CheckIfShowUpdatePopupAtStart();
  void CheckIfShowStarterPackPopupAtStart();
  void CheckIfFirsrTimeShowIdleIncome();

  // ---- when he comes back
  void OfflinePopupMultiTaskCheck();

  void OnCreated() override;

 private:
  void CheckMultiTaskInShowIdleIncome();
};

}  // namespace game
