#pragma once

#include <string>

#include "engine/base/TimeSpan.h"

namespace game {

// What an event's store earns while the player is elsewhere: for some time, up to what its size allows.
class LiveEventIdleIncome {
 public:
  // It begins with the event.
  explicit LiveEventIdleIncome(const std::string& eventSaveKey);

  // How much of the store the player has, from 0 to 1.
  float GetUnlockProgress() const;
  int GetIncomeLimit() const;
  double GetChargingProgress() const;
  int GetCurrentIncome() const;
  engine::TimeSpan GetRemainTime() const;
  void ClaimIdleIncome(int multiplier) const;

  static std::string KeyOf(const std::string& eventSaveKey) { return eventSaveKey + "IncomeStartTime"; }

 private:
  std::string saveKey_;
};

}  // namespace game
