/*
 * Works out idle income from a single saved value, the time at which charging began. Remaining
 * time gives the charging progress, and that share of the store's limit is the income; claiming
 * pays it and begins anew.
 */
#include "game/liveevents/LiveEventIdleIncome.h"

#include <algorithm>
#include <cmath>

#include "framework/SaveDataHelper.h"
#include "game/growth/StoreProgressManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/save/SaveTogether.h"
#include "game/save/ServerNow.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/MapName.h"

namespace game {

using framework::SaveDataHelper;

namespace {

constexpr float kMostIncome = 300;

engine::TimeSpan ChargingTime() {
  return engine::TimeSpan::FromMinutes(GameConfigTable::CollectChargingTime());
}

}  // namespace

LiveEventIdleIncome::LiveEventIdleIncome(const std::string& eventSaveKey) : saveKey_(KeyOf(eventSaveKey)) {
  // A time to come is that of a clock which was ahead.
  const engine::DateTime now = ServerNow();
  // Max stands in for a missing key, so a first start and a time ahead of now both begin at now.
  if (SaveDataHelper::Instance().GetDateTime(saveKey_, engine::DateTime::Max()) > now)
    SaveDataHelper::Instance().SetDateTime(saveKey_, now);
}

float LiveEventIdleIncome::GetUnlockProgress() const {
  return StoreProgressManager::Instance().GetStoreProgress(MapName::LiveEvent);
}

int LiveEventIdleIncome::GetIncomeLimit() const {
  // A quarter of the store gives a limit of 75; half charged, that is 37.5, rounded up to 38.
  return static_cast<int>(std::ceil(kMostIncome * std::clamp(GetUnlockProgress(), 0.0f, 1.0f)));
}

double LiveEventIdleIncome::GetChargingProgress() const {
  const auto left = static_cast<double>(GetRemainTime().Ticks());
  // The divisor is at least one tick, so a charging time of zero doesn't divide by zero. Past the
  // end the remaining time is negative, and the clamp keeps progress at 1.
  return std::clamp(1 - left / static_cast<double>(std::max<int64_t>(ChargingTime().Ticks(), 1)), 0.0, 1.0);
}

int LiveEventIdleIncome::GetCurrentIncome() const {
  return static_cast<int>(std::ceil(GetChargingProgress() * GetIncomeLimit()));
}

engine::TimeSpan LiveEventIdleIncome::GetRemainTime() const {
  const engine::DateTime now = ServerNow();
  return SaveDataHelper::Instance().GetDateTime(saveKey_, now) + ChargingTime() - now;
}

void LiveEventIdleIncome::ClaimIdleIncome(int multiplier) const {
  SaveTogether([&] {
    // Paid before the start time moves, because the income is counted from it.
    LiveEventManager::Instance().ChangeMoneyAmount(multiplier * GetCurrentIncome(), false, true);
    SaveDataHelper::Instance().SetDateTime(saveKey_, ServerNow());
  });
}

}  // namespace game
