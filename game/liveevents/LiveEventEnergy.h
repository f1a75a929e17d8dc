#pragma once

#include <string>

#include "engine/base/DateTime.h"

namespace game {

// What things in an event's store are paid with. It comes back with time, up to a limit; what the player was
// given above that stays. No number is saved, only since when it has been charging and when it was full, from
// which the number follows.
class LiveEventEnergy {
 public:
  // Until a video gives some again, in any event.
  static engine::TimeSpan TimeUntilNextVideo();
  static void OnVideoRewarded();

  // Full for whoever comes to the event for the first time.
  explicit LiveEventEnergy(const std::string& eventSaveKey);

  int TotalEnergy() const { return totalEnergy_; }
  bool IsFullEnergy() const { return totalEnergy_ >= energyLimit_; }
  // False, and nothing has changed, when there isn't as much.
  bool ChangeEnergy(int amount);
  // Counts what has come since, and tells when the next is due. To be called about once a second.
  void Recharge();
  // The player keeps what he has when the rules change.
  void OnFlightUpdate();

 private:
  int CountUnits(engine::DateTime until) const;
  engine::TimeSpan TimeFor(int units) const;
  void UpdateNextEnergyTime();
  void Save() const;

  std::string saveKey_;
  std::string lastFullTimeKey_;
  // The rules by which the times were saved. Others may hold at the next start.
  std::string minutesKey_;
  std::string limitKey_;
  float minutePerEnergy_;
  int energyLimit_;
  int totalEnergy_ = 0;
  engine::DateTime startChargingTime_;  // it would have been empty then, had it charged without a break
  engine::DateTime lastFullTime_;       // the greatest date while it is charging
  engine::DateTime nextEnergyTime_ = engine::DateTime::Max();
};

}  // namespace game
