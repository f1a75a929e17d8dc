/*
 * Fills the rows of a ranking with rank, name, picture, score and colors. RankingRow does what all
 * rows share, and LeaderboardCell adds the score and the label colors on top. Whether a row is the
 * player's own is worked out first, as the name and the colors depend on it.
 */
#include "game/rankings/LeaderboardCell.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/popups/UIManager.h"
#include "game/rankings/LeaderboardManager.h"
#include "game/rankings/LeaderboardScoreStringGenerator.h"
#include "game/rankings/PlayerRow.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/StageEvents.h"
#include "game/terms/PopUpType.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using framework::EventCenter;
using ScoreText = LeaderboardScoreStringGenerator;

const engine::Registered<RankingRow> registeredRankingRow;
const engine::Registered<LeaderboardCell> registeredLeaderboardCell;

}  // namespace

engine::FieldList<RankingRow> RankingRow::Fields() {
  return engine::Fields<&RankingRow::playerRank, &RankingRow::playerName, &RankingRow::playerScore,
                        &RankingRow::playerIcon, &RankingRow::rankColorArea, &RankingRow::rankColors,
                        &RankingRow::bg, &RankingRow::playerBcColor, &RankingRow::otherBcColor>();
}

void RankingRow::OnCreated() {
  EventCenter::RegisterEvent<OnPlayerNameUpdate, &RankingRow::ShowPlayerName>(this);
}

void RankingRow::UpdateItemData(const LeaderboardData& data) {
  Owner().SetActive(true);
  isPlayer = PlayerRow::IsOwn(data.udid);
  playerRank->Text = ScoreText::GenerateRankString(data.rank);
  playerName->Text = data.playerName;
  // Replaces the name from the data with the saved one in the player's own row, so a new name
  // shows at once. It also runs on OnPlayerNameUpdate, when a row may have no data yet; isPlayer
  // is empty then and nothing changes.
  ShowPlayerName();
  bg->Tint = *isPlayer ? playerBcColor : otherBcColor;
  // Who goes without a hat is known by his clothes.
  const WardrobeItem hat{CustomizeType::Hat, data.hatId};
  playerIcon->Show((hat.Data() ? hat : WardrobeItem{CustomizeType::Outfit, data.outfitId}).Picture());
  if (rankColors.empty()) return;
  // Ranks below 1 and those past the list get the last color. With four colors, rank 1 takes index
  // 0, and ranks 9 and 0 take index 3. An empty list has to be ruled out before, or the index
  // would wrap around.
  const size_t rank = data.rank < 1 ? rankColors.size() : static_cast<size_t>(data.rank);
  rankColorArea->Tint = rankColors[std::min(rank, rankColors.size()) - 1];
}

void RankingRow::ShowPlayerName() {
  if (isPlayer.value_or(false)) playerName->Text = PlayerPrefsProperties::PlayerName();
}

void RankingRow::ChangePlayerName() {
  UIManager::Instance()->OpenPopUp(PopUpType::ChangePlayerName, {},
                                   {this, [] { EventCenter::PostEvent<OnPlayerNameUpdate>(); }});
}

engine::FieldList<LeaderboardCell> LeaderboardCell::Fields() {
  return RankingRow::Fields() +
         engine::Fields<&LeaderboardCell::labelColor, &LeaderboardCell::otherLabelColor>();
}

void LeaderboardCell::UpdateItemData(const LeaderboardData& data) {
  // Has to come first: it sets isPlayer, which is read for the label colors below.
  RankingRow::UpdateItemData(data);
  const auto* board = LeaderboardManager::Instance();
  const int score = data.score == 0 && board ? board->GetLocalScore() : data.score;
  playerScore->Text = ScoreText::GenerateLeaderboardScoreString(score) + "/h";
  for (const auto& label : {playerName, playerScore}) label->Tint = *isPlayer ? labelColor : otherLabelColor;
}

}  // namespace game
