/*
 * Fills one row of an event's ranking: the base class shows what the rankings share, then come the
 * rewards for the row's rank and the score in its own form.
 */
#include "game/rankings/LiveEventLeaderboardCell.h"

#include "game/rankings/LeaderboardScoreStringGenerator.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

const engine::Registered<LiveEventLeaderboardCell> registeredLiveEventLeaderboardCell;

// -1 for nothing.
void ShowItem(engine::Image& image, const WardrobeItem& item) {
  // Set both ways, so that a cell filled anew doesn't keep the item of its former row.
  image.Owner().SetActive(item.Id != -1);
  if (item.Id != -1) image.Show(item.Picture());
}

}  // namespace

engine::FieldList<LiveEventLeaderboardCell> LiveEventLeaderboardCell::Fields() {
  using Cell = LiveEventLeaderboardCell;
  return RankingRow::Fields() + engine::Fields<&Cell::gemRewardText, &Cell::outfitRewardObj,
                                               &Cell::headRewardObj, &Cell::gemRewardObj>();
}

void LiveEventLeaderboardCell::UpdateItemData(const LeaderboardData& data) {
  // Goes first, so that the score text set below is the one that stays.
  RankingRow::UpdateItemData(data);
  ShowRewards(data.rank);
  // Money that was earned, not what comes in an hour as in the stores' ranking.
  playerScore->Text = data.score < 1 ? "0" : LeaderboardScoreStringGenerator::Shorten(data.score);
}

void LiveEventLeaderboardCell::ShowRewards(int rank) {
  const auto event = LiveEventConfigTable::Instance().CurrentEventData();
  // Without an event, or with a rank below 1 such as NOT_ON_LEADERBOARD_RANK, both items become -1
  // and the gems 0, which hides all three rewards.
  const bool isRewarded = event && rank > 0;
  ShowItem(*outfitRewardObj, {CustomizeType::Outfit, isRewarded ? event->GetOutfitRewardIdByRank(rank) : -1});
  ShowItem(*headRewardObj, {CustomizeType::Hat, isRewarded ? event->GetHeadRewardIdByRank(rank) : -1});
  const int gems = isRewarded ? event->GetGemReward(rank) : 0;
  gemRewardObj->SetActive(gems > 0);
  gemRewardText->Text = std::to_string(gems);
}

}  // namespace game
