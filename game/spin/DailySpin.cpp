#include "game/spin/DailySpin.h"

#include <algorithm>

#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/CashReward.h"
#include "game/growth/RunningBoosts.h"
#include "game/save/ServerNow.h"
#include "game/spin/DailySpinConfigTable.h"
#include "game/spin/SpinProperties.h"
#include "game/terms/Amount.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

constexpr int kFullWeight = 100;

engine::TimeSpan Period() {
  return engine::TimeSpan::FromHours(DailySpinConfigTable::DailySpinInterval());
}
bool IsPeriodOver() {
  return framework::ServerTimeHelper::Instance().IsServerTimeSynced() &&
         TimeUntil(Saved::DailySpinResetDate, Period()) <= engine::TimeSpan();
}

std::optional<CurrencyType> CurrencyOf(SpinRewardType reward) {
  switch (reward) {
    case SpinRewardType::moneyPack_1:
    case SpinRewardType::moneyPack_2:
    case SpinRewardType::moneyPack_3: return CurrencyType::Money;
    case SpinRewardType::rvTicket_1: return CurrencyType::RvTicket;
    default: return {};
  }
}

RvBoosterType BoostOf(SpinRewardType reward) {
  return reward == SpinRewardType::moveSpeedIncrease ? RvBoosterType::MOVE_MENT_SPEED
                                                     : RvBoosterType::MONEY_EARNED_FROM_SALES;
}

}  // namespace

int RewardData::Amount() const {
  return type == RewardResourceType::Money ? CashReward::Worth(value) : value;
}

void DailySpin::Prepare() {
  const FlightConfigTable& table = DailySpinConfigTable::Instance().Reader();
  if (!table.TableData()) return;
  rewards_.clear();
  int seed = 0;
  for (int i = 0; i < kSegments; ++i) {
    const auto name = static_cast<SpinRewardType>(i);
    const std::string row = engine::EnumText(name);
    seed += table.GetValue(row, 0);
    const int type =
        engine::ParseNumber<int>(table.GetValue(row, "rewardType", std::string("-"))).value_or(0);
    const bool isKnown = type >= 0 && type <= static_cast<int>(RewardResourceType::RvTicket);
    rewards_.push_back({.spinRewardName = name,
                        .type = isKnown ? static_cast<RewardResourceType>(type) : RewardResourceType::None,
                        .value = table.GetValue(row, "rewardValue", 0, kCounts),
                        .seed = seed});
  }
}

// ---- turns

bool DailySpin::IsFree() {
  return Saved::DailySpinTime() < 1 || IsPeriodOver();
}
bool DailySpin::IsAllSpent() {
  return Saved::IsAllDailySpinTimeSpent() && !IsPeriodOver();
}

bool DailySpin::RefreshPeriod() {
  if (!IsPeriodOver()) return false;
  Saved::DailySpinResetDate.Set(ServerNow() + Period());
  Saved::IsAllDailySpinTimeSpent.Set(false);
  Saved::DailySpinTime.Set(0);
  return true;
}

int DailySpin::Draw() const {
  const int roll = engine::Random::Shared().Range(0, kFullWeight + 1);
  const auto drawn =
      std::ranges::find_if(rewards_, [roll](const RewardData& reward) { return reward.seed >= roll; });
  return drawn == rewards_.end() ? 0 : static_cast<int>(drawn - rewards_.begin());
}

void DailySpin::Take(int segment) {
  Saved::DailySpinTime.Set(Saved::DailySpinTime() + 1);
  if (Saved::DailySpinTime() >= DailySpinConfigTable::AllDailySpinTime())
    Saved::IsAllDailySpinTimeSpent.Set(true);
  const RewardData& reward = rewards_[static_cast<size_t>(segment)];
  if (const auto currency = CurrencyOf(reward.spinRewardName)) {
    Wallet::Of(*currency).Keep(reward.Amount());
  } else {
    RunningBoosts::Instance().Keep(BoostOf(reward.spinRewardName), ToAmount(reward.value * 60.0));
  }
}

void DailySpin::Show(int segment) const {
  const RewardData& reward = rewards_[static_cast<size_t>(segment)];
  if (const auto currency = CurrencyOf(reward.spinRewardName)) {
    const Wallet wallet = Wallet::Of(*currency);
    return wallet.ShowFrom(wallet.Amount() - reward.Amount(), false);
  }
  RunningBoosts::Instance().Begin(BoostOf(reward.spinRewardName));
}

}  // namespace game
