#pragma once

#include "engine/scene/FrameTask.h"
#include "game/stage/FlyingItems.h"

namespace game {

class UnlockPlot;

// Pays for a node of a live event with its energy, piece by piece. The event remembers what was paid.
class EnergyPayIn {
 public:
  explicit EnergyPayIn(UnlockPlot& plot);

  void Start();
  // Goes on for whoever had run out of energy, and got enough where he stands.
  void OnEnergyGained();
  void End();
  void Abort();
  bool IsRunning() const { return static_cast<bool>(calcBuyTimerRoutine); }

 private:
  engine::FrameTask Pay();
  void TakePiece();
  void LogVisit();

  UnlockPlot& plot;
  FlyingItems createdEnergyObjs;
  engine::TaskHandle calcBuyTimerRoutine;
  bool hasArrived = false;
  bool isEnergyAwaited = false;
  int paidNow = 0;  // since the player came
};

}  // namespace game
