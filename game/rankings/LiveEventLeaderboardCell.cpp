#include "game/rankings/LiveEventLeaderboardCell.h"

#include "game/rankings/LeaderboardScoreStringGenerator.h"
#include "game/tables/LiveEventConfigTable.h"

namespace game {
namespace {

const engine::Registered<LiveEventLeaderboardCell> registeredLiveEventLeaderboardCell;

}  // namespace

engine::FieldList<LiveEventLeaderboardCell> LiveEventLeaderboardCell::Fields() {
  using Cell = LiveEventLeaderboardCell;
  return RankingRow::Fields() + engine::Fields<&Cell::gemRewardText, &Cell::outfitRewardObj,
                                               &Cell::headRewardObj, &Cell::gemRewardObj>();
}

void LiveEventLeaderboardCell::UpdateItemData(const LeaderboardData& data) {
  RankingRow::UpdateItemData(data);
  ShowRewards(data.rank);
  playerScore->Text =
      data.score < 1 ? "0" : LeaderboardScoreStringGenerator::GenerateLeaderboardScoreString(data.score);
}

void LiveEventLeaderboardCell::ShowRewards(int rank) {
  const auto event = LiveEventConfigTable::Instance().CurrentEventData();
  const bool isRewarded = event && rank > 0;
  const int gems = isRewarded ? event->GetGemReward(rank) : 0;
  outfitRewardObj->SetActive(isRewarded && event->GetOutfitRewardIdByRank(rank) != -1);
  headRewardObj->SetActive(isRewarded && event->GetHeadRewardIdByRank(rank) != -1);
  gemRewardObj->SetActive(gems > 0);
  gemRewardText->Text = std::to_string(gems);
}

}  // namespace game
