/*
 * Shows a popup with one ranking per tab. Choosing a tab asks for its ranking once, and the answer
 * ends in ShowRows, which fills that tab's list whether or not it is still in view. Three sets of
 * types hold the state: asked_ keeps back repeated requests, ready_ decides between the loading
 * sign and the content, and away_ marks downloads that failed. The number of the chosen tab is
 * also the LeaderboardType and the index into panels, myCells, scrollViews and rows_, so their
 * order must agree.
 */
#include "game/rankings/LeaderboardPopup.h"

#include <array>

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/rankings/LeaderboardCell.h"
#include "game/rankings/LeaderboardManager.h"
#include "game/rankings/OfflineAlert.h"
#include "game/rankings/TopThree.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LeaderboardPopup> registeredLeaderboardPopup;

}  // namespace

engine::FieldList<LeaderboardPopup> LeaderboardPopup::Fields() {
  using P = LeaderboardPopup;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::scrollViews, &P::myCells, &P::panels, &P::tabs, &P::topThree, &P::loading,
                        &P::away, &P::socialSharingButton, &P::tabColors, &P::tabTextColors>();
}

engine::HandlerList LeaderboardPopup::Handlers() {
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&LeaderboardPopup::OnTabBtnClick, &LeaderboardPopup::OnClickSocialSharingButton>();
}

// ---- it opens

void LeaderboardPopup::OnEnabled() {
  // Only the choice goes back to the first tab. asked_ and ready_ stay, so a popup that is enabled
  // again shows the rows it has without a second request.
  selectLeaderboardIndex = 0;
  BaseFunctionPopup::OnEnabled();
}

void LeaderboardPopup::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  BaseFunctionPopup::ShowPopUp(std::move(onShow), std::move(onClose));
  UpdateUi();
  // While offline the type isn't put into asked_ here, so a later opening with a network still
  // asks for it.
  if (!OfflineAlert::ShowIfOffline(*this)) ShowTab();
}

// ---- its tabs

void LeaderboardPopup::OnTabBtnClick(int selectIndex) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  if (selectIndex == selectLeaderboardIndex) return;
  // FreeLater undoes this two frames later, so a way out of this method below this line has to
  // start that task too.
  SetAllInteractable(false);
  selectLeaderboardIndex = selectIndex;
  UpdateUi();
  ShowTab();
  StartTask(FreeLater());
}

engine::FrameTask LeaderboardPopup::FreeLater() {
  co_await engine::Frames(2);
  SetAllInteractable(true);
}

void LeaderboardPopup::UpdateUi() {
  for (int i = 0; i < static_cast<int>(tabs.size()); ++i) {
    const bool isChosen = i == selectLeaderboardIndex;
    // Both colour lists need two entries. With tab 1 of three chosen, the tabs 0, 1 and 2 take the
    // entries 1, 0 and 1.
    const size_t look = isChosen ? 0 : 1;
    panels[i]->SetActive(isChosen);
    tabs[i]
        ->SetImageFillColor(std::array{tabColors[look], tabTextColors[look]})
        .SetTMPFillColor(std::array{tabTextColors[look]});
  }
}

void LeaderboardPopup::ShowTab() {
  // The insertion succeeds only for a type that isn't in the set, so a second visit downloads
  // nothing unless MissRows has taken the type out.
  if (asked_.insert(Chosen()).second) GenerateData(Chosen());
  ShowWhetherReady();
}

void LeaderboardPopup::ShowWhetherReady() {
  const bool isReady = ready_.contains(Chosen());
  loading->SetActive(!isReady);
  // After a failure the type is in ready_ as well as in away_, so the loading sign goes and this
  // one comes.
  away->SetActive(away_.contains(Chosen()));
  socialSharingButton->Owner().SetActive(isReady && EnableFeatureTable::EnableSocialSharing());
  // All tabs share this one view, so it is filled again whenever another tab is chosen.
  if (isReady) topThree->Show(rows_[static_cast<size_t>(Chosen())]);
}

// ---- its rows

void LeaderboardPopup::GenerateData(LeaderboardType type) {
  away_.erase(type);
  auto* board = LeaderboardManager::Instance();
  // Without a manager this way is taken too: it ends with an empty list instead of a loading sign
  // that stays.
  if (LeaderboardManager::GetCache(type) || !board) {
    StartTask(ShowKnownRows(type));
  } else {
    board->DownloadScores(type,
                          {this, [this, type](const LeaderboardDataList& list, const std::string& error) {
                             // Comes before ShowRows, which reads away_ on its way through
                             // ShowWhetherReady.
                             if (!error.empty()) MissRows(type);
                             ShowRows(type, list.Descending());
                           }});
  }
}

// It is asked for once more when the player comes back to its tab.
void LeaderboardPopup::MissRows(LeaderboardType type) {
  asked_.erase(type);
  away_.insert(type);
}

// A frame later, so that the popup is there before its rows are.
engine::FrameTask LeaderboardPopup::ShowKnownRows(LeaderboardType type) {
  co_await engine::NextFrame();
  const auto* known = LeaderboardManager::GetCache(type);
  ShowRows(type, known ? *known : LeaderboardDataList());
}

void LeaderboardPopup::ShowRows(LeaderboardType type, const LeaderboardDataList& list) {
  const auto page = static_cast<size_t>(type);
  // The cell callback below holds on to this reference, so rows_ must keep its pages where they
  // are and not grow.
  std::vector<LeaderboardData>& rows = rows_[page];
  rows.clear();
  if (auto* board = LeaderboardManager::Instance()) {
    for (const LeaderboardDataEntry& entry : board->GetRankDataForUi(type, list)) {
      rows.push_back(LeaderboardData::Of(entry, static_cast<int>(rows.size()) + 1));
    }
  }
  myCells[page]->UpdateItemData(PlayerIn(type));
  scrollViews[page]->Show(rows.size(), [&rows](engine::SceneObject& cell, size_t place) {
    cell.Find<LeaderboardCell>()->UpdateItemData(rows[place]);
  });
  ready_.insert(type);
  // An answer for a tab that the player has left is kept, and the signs on view stay those of the
  // chosen tab.
  if (type == Chosen()) ShowWhetherReady();
}

LeaderboardData LeaderboardPopup::PlayerIn(LeaderboardType type) const {
  const auto* board = LeaderboardManager::Instance();
  return board ? LeaderboardData::Of(board->GetPlayerSelfData(type), LeaderboardManager::GetCacheRank(type))
               : LeaderboardData();
}

void LeaderboardPopup::OnClickSocialSharingButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  UIManager::Instance()->OpenSocialSharingPopup(Chosen(), PlayerIn(Chosen()));
}

}  // namespace game
