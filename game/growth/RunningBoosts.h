#pragma once

#include "framework/Singleton.h"
#include "game/growth/RunningTimes.h"
#include "game/terms/RvBoosterType.h"

namespace game {

// The boosts that the player has for some time, wherever he got them. They outlast the store and the run.
// Their time passes while he is in a store: the bar that shows them counts it (UpgradeCharacter).
class RunningBoosts : public framework::Singleton<RunningBoosts> {
 public:
  RunningBoosts();

  // Those that have a time; MONEY is paid at once.
  static constexpr bool HasTime(RvBoosterType type) { return type <= RvBoosterType::EXTRA_CUSTOMERS; }
  // What one lasts when nothing else is said.
  static int UsualSeconds(RvBoosterType type);

  int SecondsLeft(RvBoosterType type) const;
  // One that runs already lasts that much longer.
  void Activate(RvBoosterType type, int seconds) {
    Keep(type, seconds);
    Begin(type);
  }

  // ---- in two steps: it is his already, and helps him once he has seen what he got
  void Keep(RvBoosterType type, int seconds);
  void Begin(RvBoosterType type) const;

  // A second of it has passed. False once it is over.
  bool Pass(RvBoosterType type);
  void LeaveOneSecond(RvBoosterType type);

 private:
  RunningTimes times_;
};

}  // namespace game
