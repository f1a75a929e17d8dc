#include "game/rankings/LeaderboardManager.h"

#include "framework/EventCenter.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {

using Saved = PlayerPrefsProperties;

void UIManager::ShowLeaderboard(Callback onShow, Callback onClose) {
  Saved::IsFirstTimeShowLeaderboard.Set(false);
  if (!Saved::IsFirstTimeChangeName()) return OpenPopUp(PopUpType::Leaderboard, onShow, onClose);
  BasePopup::StampClickOpenTime();
  OpenPopUp(PopUpType::ChangePlayerName, {}, {this, [=, this] {
                                                BasePopup::StampClickOpenTime();
                                                OpenPopUp(PopUpType::Leaderboard, onShow, onClose);
                                              }});
}

// ---- when the game offers it by itself

namespace {

bool AreRankingsNew() {
  return EnableFeatureTable::EnableLeaderboard() && GameConfigTable::CanShowLeaderborad() &&
         !Saved::IsLeaderboardUnlocked();
}
engine::FrameTask UnlockRankings() {
  Saved::IsLeaderboardUnlocked.Set(true);
  SideMenu::Refresh();
  co_return;
}
const Offer rankingsAfterPurchase{OfferMoment::Purchase, 50, &AreRankingsNew, &UnlockRankings};

void ForgetScore() {
  if (auto* rankings = LeaderboardManager::Instance()) rankings->ResetLocalScore();
}
const framework::Hears<OnCloudSaveAppliedEvent, &ForgetScore> forgetsScore;

}  // namespace

}  // namespace game
