#pragma once

#include <limits>

#include "game/tables/RowTable.h"
#include "game/terms/BattlePassRewardType.h"

namespace game {

struct BattlePassRewardTrack {
  int RequireMedals = std::numeric_limits<int>::max();
  BattlePassRewardType F2PRewardType = BattlePassRewardType::NONE;
  int F2PRewardValue =
      0;  // an amount, in cash as in the first store, or the id of something to wear or of a pet
  BattlePassRewardType PremiumRewardType = BattlePassRewardType::NONE;
  int PremiumRewardValue = 0;

  static ColumnList<BattlePassRewardTrack> Columns() {
    return {{"require_medals", &BattlePassRewardTrack::RequireMedals, {.least = 0}},
            {"f2p_reward_type", &BattlePassRewardTrack::F2PRewardType, Named()},
            {"f2p_reward_value", &BattlePassRewardTrack::F2PRewardValue, kCounts},
            {"premium_reward_type", &BattlePassRewardTrack::PremiumRewardType, Named()},
            {"premium_reward_value", &BattlePassRewardTrack::PremiumRewardValue, kCounts}};
  }

  // What this player gets; NONE also for a thing that only a later version can show, and will give.
  struct Reward {
    BattlePassRewardType type = BattlePassRewardType::NONE;
    int value = 0;
  };
  Reward Of(bool isPremium) const;
};

// The rewards of a season, each for more medals than the one before. They stay as they were when first used.
class BattlePassRewardTrackConfigTable
    : public RowTable<BattlePassRewardTrackConfigTable, BattlePassRewardTrack> {
 public:
  static constexpr std::string_view NAME = FlightTable::BATTLE_PASS_REWARD_TRACK_CONFIG;

  const std::vector<Row>& BattlePassRewardList() const { return DataList(); }
  int RewardTrackNum() const { return static_cast<int>(DataList().size()); }
  int MaxMedalNum() const { return DataList().empty() ? 0 : DataList().back()->RequireMedals; }
  // None outside the list.
  Row GetRewardTrack(int index) const;
  // What all rewards of that type give together to somebody who has paid.
  int GetPremiumRewardValueAmount(BattlePassRewardType rewardType) const;

 protected:
  void OnFlightUpdate() override {}
};

}  // namespace game
