#pragma once

#include "game/save/SavedValue.h"

namespace game {

// A number that never wraps around: a player who has everything doesn't end up in debt.
int AddWithin(int least, int value, int change);

// What the player has of one currency, and what he ever gained and spent. An amount is never negative:
// whoever charges looks first whether there is enough, and if not, only what there is can be taken.
class Purse {
 public:
  Purse(const SavedValue<int>& amount, const SavedValue<int>& gained, const SavedValue<int>& spent)
      : savedAmount_(amount), savedGained_(gained), savedSpent_(spent) {}

  void Load();
  void Save() const;

  int Amount() const { return amount_; }
  void Change(int change);
  // Without a trace in what was gained and spent.
  void SetAmount(int amount);

  // What was saved since the last call, or since it was loaded: earlier runs have told of theirs.
  int TakeGained();
  int TakeSpent();

 private:
  const SavedValue<int>& savedAmount_;
  const SavedValue<int>& savedGained_;
  const SavedValue<int>& savedSpent_;
  int amount_ = 0;
  int gained_ = 0;
  int spent_ = 0;  // 0 or less
  int takenGained_ = 0;
  int takenSpent_ = 0;
};

}  // namespace game
