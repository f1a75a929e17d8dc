#pragma once

#include "game/rankings/LeaderboardCell.h"

namespace game {

// A row of an event's ranking, with what its rank is rewarded with.
class LiveEventLeaderboardCell : public RankingRow {
 public:
  engine::Ref<engine::Label> gemRewardText;
  engine::Ref<engine::Image> outfitRewardObj;
  engine::Ref<engine::Image> headRewardObj;
  engine::Ref<engine::SceneObject> gemRewardObj;

  static engine::FieldList<LiveEventLeaderboardCell> Fields();

  void UpdateItemData(const LeaderboardData& data) override;

 private:
  void ShowRewards(int rank);
};

}  // namespace game
