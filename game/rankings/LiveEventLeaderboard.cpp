/*
 * Shows the ranking of the running event in a popup. Opening it sends what the player has earned
 * and then asks LiveEventRankings for the standing; the answer goes to ShowStanding or
 * ShowFailure, and both take the loading sign away. The cells read from rows_ by place, so the
 * list has to be shown anew after rows_ changes. The currency bars that are set on opening are
 * reset by the close button.
 */
#include "game/rankings/LiveEventLeaderboard.h"

#include "game/rankings/LiveEventLeaderboardCell.h"
#include "game/rankings/OfflineAlert.h"
#include "game/rankings/PlayerRow.h"
#include "game/rankings/TopThree.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

const engine::Registered<LiveEventLeaderboard> registeredLiveEventLeaderboard;

}  // namespace

engine::FieldList<LiveEventLeaderboard> LiveEventLeaderboard::Fields() {
  using Popup = LiveEventLeaderboard;
  return LiveEventBasePopup::Fields() + engine::Fields<&Popup::scrollRect, &Popup::myCell, &Popup::loading,
                                                       &Popup::away, &Popup::topThree>();
}

void LiveEventLeaderboard::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyType{}, false);
  LiveEventBasePopup::ShowPopUp(std::move(onShow), std::move(onClose));
  if (!OfflineAlert::ShowIfOffline(*this)) GenerateData();
}

void LiveEventLeaderboard::OnClickCloseButton() {
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
  LiveEventBasePopup::OnClickCloseButton();
}

void LiveEventLeaderboard::GenerateData() {
  auto* rankings = LiveEventRankings::Current();
  if (!rankings) return;
  // Has to come before the download: sending a score forgets the known standing, which
  // DownloadScores would otherwise give back.
  rankings->UpdateRankings();  // he looks for what he has just earned
  // Set before the request, since a known standing is told at once and its handler hides the sign
  // again.
  loading->SetActive(true);
  away->SetActive(false);
  rankings->DownloadScores({this,
                            [this](const LiveEventRankings::Standing& standing) { ShowStanding(standing); },
                            [this] { ShowFailure(); }});
}

void LiveEventLeaderboard::ShowStanding(const LiveEventRankings::Standing& standing) {
  loading->SetActive(false);
  rows_.clear();
  for (const LeaderboardDataEntry& entry : standing.rows) {
    rows_.push_back(LeaderboardData::Of(entry, static_cast<int>(rows_.size()) + 1));
  }
  myCell->UpdateItemData(LeaderboardData::Of(standing.player, standing.rank));
  scrollRect->Show(rows_.size(), [this](engine::SceneObject& cell, size_t place) {
    cell.Find<LiveEventLeaderboardCell>()->UpdateItemData(rows_[place]);
  });
  topThree->Show(rows_);
}

// The player sees at least what he has himself.
void LiveEventLeaderboard::ShowFailure() {
  loading->SetActive(false);
  away->SetActive(true);
  const auto* rankings = LiveEventRankings::Current();
  // The event can end while the download is under way, and then there are no current rankings to
  // ask for a score.
  const int score = rankings ? rankings->Score() : 0;
  myCell->UpdateItemData(
      LeaderboardData::Of(PlayerRow::Create(0, score), PlayerRow::NOT_ON_LEADERBOARD_RANK));
}

}  // namespace game
