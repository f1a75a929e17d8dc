#pragma once

#include "engine/scene/FrameTask.h"
#include "game/stage/FlyingItems.h"

namespace game {

class UnlockPlot;

// Pays for a node in steps, as long as the player stands on its pad. Either every step counts and the rest of
// the price is remembered, or only the whole price does: then the steps are for show, and who leaves too
// early sees them come back.
class MoneyPayIn {
 public:
  explicit MoneyPayIn(UnlockPlot& plot);

  void Start();
  // Goes on for whoever had run out of money, and got some where he stands.
  void OnMoneyGained();
  void End();
  // At once, for a pad that goes.
  void Abort();
  bool IsRunning() const { return static_cast<bool>(calcBuyTimerRoutine); }

 private:
  void Begin();
  engine::FrameTask Pay();
  bool HasMoney() const;
  void PayStep(int step);
  void LackMoney();
  int PaidNow() const;  // in this visit, and not given back

  bool IsToGiveBack() const;
  engine::FrameTask GiveBack();
  void GiveBack(int amount);
  void FinishGivingBack();

  UnlockPlot& plot;
  FlyingItems moneyObjectCreated;
  engine::TaskHandle calcBuyTimerRoutine;
  engine::TaskHandle giveBackPlayMoneyRoutine;
  bool isWholePriceOnly = false;
  bool isMoneyAwaited = false;
  int owed = 0;  // what was left of the price when the visit began
  int paymentCounting = 0;
};

}  // namespace game
