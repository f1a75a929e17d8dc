#pragma once

#include <string>
#include <vector>

#include "engine/base/Enumeration.h"
#include "framework/Singleton.h"

namespace game {

// The segments of the wheel, by the names of their rows in the table.
enum class SpinRewardType {
  moneyPack_1 = 0,
  moneyPack_2 = 1,
  rvTicket_1 = 2,
  moveSpeedIncrease = 3,
  doubleEarnedMoney = 4,
  moneyPack_3 = 5,
};

// How a segment is shown.
enum class RewardResourceType { None = 0, Money = 1, Upgrade = 2, RvTicket = 3 };

struct RewardData {
  SpinRewardType spinRewardName{};
  RewardResourceType type{};
  int value = 0;  // an amount, in cash as in the first store, or minutes
  int seed = 0;   // the weights of this and all segments before it

  int Amount() const;  // that this player gets
};

// The wheel's rules: some turns in every period, of which the first is free. A period begins when the player
// looks after the last one has ended.
class DailySpin : public framework::Singleton<DailySpin> {
 public:
  static constexpr int kSegments = 6;

  // Reads the segments of the configuration. Until that has worked there is no wheel.
  void Prepare();
  bool IsInit() const { return !rewards_.empty(); }
  const std::vector<RewardData>& Rewards() const { return rewards_; }

  // ---- turns
  static bool IsFree();  // a new period could begin, or its first turn hasn't been taken
  static bool IsAllSpent();
  // True when a new period has begun.
  static bool RefreshPeriod();

  int Draw() const;
  // He has that segment's reward and one turn less. What comes in a currency is shown only by Show.
  void Take(int segment);
  void Show(int segment) const;

 private:
  std::vector<RewardData> rewards_;
};

}  // namespace game
