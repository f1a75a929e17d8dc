#include "game/liveevents/LiveEventEnergy.h"

#include <algorithm>
#include <cmath>

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/save/ServerNow.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/WalletEvents.h"

namespace game {

using engine::DateTime;
using engine::TimeSpan;
using framework::SaveDataHelper;

namespace {

const SavedValue<DateTime> nextVideoTime{"nextEnergyRvTime"};

// Without any time for it, what is above the limit would be gone at once.
float MinutesPerUnit() {
  return static_cast<float>(std::max(1, GameConfigTable::LiveEventMinutePerEnergy()));
}

TimeSpan VideoCooldown() {
  return TimeSpan::FromMinutes(GameConfigTable::LiveEventEnergyRvCooldownMinute());
}

}  // namespace

TimeSpan LiveEventEnergy::TimeUntilNextVideo() {
  return TimeUntil(nextVideoTime, VideoCooldown());
}

void LiveEventEnergy::OnVideoRewarded() {
  nextVideoTime.Set(ServerNow() + VideoCooldown());
}

LiveEventEnergy::LiveEventEnergy(const std::string& eventSaveKey)
    : saveKey_(eventSaveKey + "_energy"),
      lastFullTimeKey_(eventSaveKey + "_lastEnergyFullTime"),
      minutesKey_(eventSaveKey + "_minutePerEnergy"),
      limitKey_(eventSaveKey + "_energyLimit"),
      minutePerEnergy_(SaveDataHelper::Instance().GetFloat(minutesKey_, MinutesPerUnit())),
      energyLimit_(SaveDataHelper::Instance().GetInt(limitKey_, GameConfigTable::LiveEventEnergyLimit())) {
  const DateTime now = ServerNow();
  startChargingTime_ = SaveDataHelper::Instance().GetDateTime(saveKey_, now - TimeFor(energyLimit_));
  lastFullTime_ = SaveDataHelper::Instance().GetDateTime(lastFullTimeKey_, DateTime::Max());
  const bool isCharging = lastFullTime_ == DateTime::Max();
  // Since a time to come: a clock was ahead, and nobody knows how much there was.
  const bool isUnknown = isCharging && startChargingTime_ > now + TimeFor(1);
  totalEnergy_ = isUnknown ? energyLimit_ : CountUnits(isCharging ? now : lastFullTime_);
  if (isCharging) totalEnergy_ = std::min(totalEnergy_, energyLimit_);
  if (IsFullEnergy()) {
    startChargingTime_ = now - TimeFor(totalEnergy_);
    lastFullTime_ = now;
  }
  UpdateNextEnergyTime();
  // Older versions saved no rules.
  const SaveDataHelper& saved = SaveDataHelper::Instance();
  if (saved.HasKey(saveKey_) && !saved.HasKey(minutesKey_)) Save();
  OnFlightUpdate();
}

int LiveEventEnergy::CountUnits(DateTime until) const {
  const double units = (until - startChargingTime_).TotalMinutes() / minutePerEnergy_;
  return std::isfinite(units) ? static_cast<int>(std::clamp(units, 0.0, 1e9)) : 0;
}

engine::TimeSpan LiveEventEnergy::TimeFor(int units) const {
  return engine::TimeSpan::FromMinutes(minutePerEnergy_ * static_cast<float>(units));
}

void LiveEventEnergy::UpdateNextEnergyTime() {
  nextEnergyTime_ = IsFullEnergy() ? DateTime::Max() : startChargingTime_ + TimeFor(totalEnergy_ + 1);
}

void LiveEventEnergy::Save() const {
  SaveDataHelper::Instance().SetDateTime(saveKey_, startChargingTime_);
  SaveDataHelper::Instance().SetDateTime(lastFullTimeKey_, lastFullTime_);
  SaveDataHelper::Instance().SetFloat(minutesKey_, minutePerEnergy_);
  SaveDataHelper::Instance().SetInt(limitKey_, energyLimit_);
}

bool LiveEventEnergy::ChangeEnergy(int amount) {
  if (amount < 0 && totalEnergy_ + amount < 0) {
    framework::BvDebug::LogError("LiveEventEnergy", "Not Enough Energy!");
    return false;
  }
  const bool wasFull = IsFullEnergy();
  totalEnergy_ += amount;
  const DateTime now = ServerNow();
  if (IsFullEnergy() || wasFull) {
    startChargingTime_ = now - TimeFor(totalEnergy_);
  } else {
    startChargingTime_ -= TimeFor(amount);  // the next unit comes when it would have come
  }
  lastFullTime_ = IsFullEnergy() ? now : DateTime::Max();
  Save();
  UpdateNextEnergyTime();
  return true;
}

void LiveEventEnergy::Recharge() {
  const DateTime now = ServerNow();
  if (now >= nextEnergyTime_) {
    totalEnergy_ = CountUnits(now);
    if (totalEnergy_ > energyLimit_) {
      totalEnergy_ = energyLimit_;
      startChargingTime_ = now - TimeFor(energyLimit_);
      lastFullTime_ = now;
    }
    UpdateNextEnergyTime();
  }
  framework::EventCenter::PostEvent(OnEnergyRecoverTimeUpdate{.remainTime = nextEnergyTime_ - now});
}

void LiveEventEnergy::OnFlightUpdate() {
  const float minutes = MinutesPerUnit();
  const int limit = GameConfigTable::LiveEventEnergyLimit();
  if (minutes == minutePerEnergy_ && limit == energyLimit_) return;
  minutePerEnergy_ = minutes;
  energyLimit_ = limit;
  const DateTime now = ServerNow();
  startChargingTime_ = now - TimeFor(totalEnergy_);
  lastFullTime_ = IsFullEnergy() ? now : DateTime::Max();
  Save();
  UpdateNextEnergyTime();
}

}  // namespace game
