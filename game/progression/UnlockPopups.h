#pragma once

#include "game/popups/ShowPopupSequence.h"
#include "game/stage/MonoInstance.h"

namespace game {

// Announces, one after another, the features that a bought plot has brought with it. Whoever sells the plot
// says which these are, begins at the first step, and posts CheckIfShowUnlockPopupEvent, as each step does
// when it is done.
class UnlockPopups : public MonoInstance<UnlockPopups> {
 public:
  static engine::FieldList<UnlockPopups> Fields() { return {}; }

  bool IsStartUpgradeTutorial = false;
  bool IsUnlockRollingOffer = false;
  bool IsStartGachaTutorial = false;
  bool IsUnlockStarterPack = false;
  bool IsUnlockLeaderBorad = false;
  bool IsUnlockDailySpin = false;
  bool IsUnlockDailyQuest = false;

  void ResetUnlockIndex() { showUnlockPopUpSequence.ResetIndex(); }
  // Something more to show behind them, once.
  void WaitUntilUnlockPopupSequence(engine::Callback<> action);

  void OnCreated() override;

 private:
  struct Step {
    bool UnlockPopups::*flag;  // none for one that decides by itself
    void (UnlockPopups::*action)();
  };

  void PopupTrigger(Step step);
  void CheckIfShowUnlockPopup() { showUnlockPopUpSequence.ShowNextPopup(*this); }

  void StartUpgradeTutorial() {}  // goes on when the player has opened the upgrade panel and closed it
  void CheckIfUnlockRollingOffer();
  void StartGachaTutorial();
  void CheckIfUnlockStarterPack();
  void CheckIfUnlockLeaderboard();
  void CheckIfUnlockDailySpin();
  void CheckIfShowRateMePopUp();
  void CheckIfUnlockDailyQuestandBattlepass();
  void OnDailyQuestClosed();

  ShowPopupSequence showUnlockPopUpSequence;
};

}  // namespace game
