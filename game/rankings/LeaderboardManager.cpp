/*
 * Works out the player's score from his unlocked maps, sends it when it is worth it, and keeps the
 * last list of each period with the player placed in it. OnStart sends once and starts a timer
 * that repeats this; entering the overworld stops the timer, sends a last time and forgets the
 * lists, and leaving it starts the timer again. LeaderboardHelper holds the saved bests and the
 * mark for unsent scores, which decide whether anything goes out. The rest ties the rankings to
 * the side menu, to the offer after a purchase and to cloud saves.
 */
#include "game/rankings/LeaderboardManager.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/growth/IncomeLimits.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/pass/PassEvents.h"
#include "game/popups/BasePopup.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/rankings/LeaderboardHelper.h"
#include "game/rankings/PlayerRow.h"
#include "game/rankings/RankingProperties.h"
#include "game/rankings/ScoreUpload.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"

namespace game {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

namespace {

const engine::Registered<LeaderboardManager> registeredLeaderboardManager;

constexpr size_t kMostRowsShown = 100;

// The last list of each period, with the player in it.
struct KnownList {
  std::optional<LeaderboardDataList> rows;
  int rank = PlayerRow::NOT_ON_LEADERBOARD_RANK;
};
// Shared by all managers rather than held by one. The type is used as the index, so its values
// have to stay within 0 to 2.
engine::PerRun<std::array<KnownList, 3>> known;

KnownList& Known(LeaderboardType type) {
  return known->at(static_cast<size_t>(type));
}

// The best rank that the player knows of.
std::string TellRank() {
  // 0 means that none was found yet, and lists without a place for the player are passed over:
  // ranks of -1, 40 and 12 give "12".
  int best = 0;
  for (const KnownList& list : *known) {
    if (list.rank > 0 && (best == 0 || list.rank < best)) best = list.rank;
  }
  return best > 0 ? std::to_string(best) : "none";
}
void TellFacts() {
  engine::Facts::Add("rank", &TellRank);
}
const framework::Hears<OnInterfaceStartedEvent, &TellFacts> tellsFacts;

}  // namespace

// ---- its life

void LeaderboardManager::OnStart() {
  // With the feature off no event is heard and no timer runs.
  if (!EnableFeatureTable::EnableLeaderboard()) return;
  RemodelSystemManager::Instance().UpdateStatus();
  // The start time and the score have to be known before UpdateLeaderboard, since an upload sends
  // both.
  startTime = ScoreUpload::GetCurrentTimestamp(LoggingTcrHelper::Instance().FirstLaunchDate());
  UpdatePlayerScore();
  UpdateLeaderboard();
  // Starts the timer by the same way as the event does.
  OnLeaveOverworld();
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &LeaderboardManager::OverWorldCleanLeaderboardCache>(
      this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &LeaderboardManager::OnLeaveOverworld>(this);
  EventCenter::RegisterEvent<OnNodeUnlockEvent, &LeaderboardManager::OnNodeUnlock>(this);
}

void LeaderboardManager::OnDestroyed() {
  EventCenter::UnregisterEvent<OnEnterOverWorldEvent, &LeaderboardManager::OverWorldCleanLeaderboardCache>(
      this);
  EventCenter::UnregisterEvent<OnLeaveOverWorldEvent, &LeaderboardManager::OnLeaveOverworld>(this);
  EventCenter::UnregisterEvent<OnNodeUnlockEvent, &LeaderboardManager::OnNodeUnlock>(this);
}

void LeaderboardManager::OverWorldCleanLeaderboardCache() {
  StopTask(updateLeaderboardFrameTask);
  UpdateLeaderboard();
  *known = {};
}

void LeaderboardManager::OnLeaveOverworld() {
  // The check of the handle keeps a second loop from starting when the timer already runs, as it
  // does after OnStart.
  if (!updateLeaderboardFrameTask) StartTask(updateLeaderboardFrameTask, C_UpdateLeaderboard());
}

void LeaderboardManager::OnNodeUnlock(OnNodeUnlockEvent&) {
  UpdatePlayerScore();
}

// ---- the score

int LeaderboardManager::GetLocalScore() const {
  // Compared as double because a float can't hold 2147483647: it would round up to 2147483648,
  // which no longer fits an int. A score of 3000000000 gives 2147483647.
  return static_cast<int>(std::min<double>(localScore, INT32_MAX));
}

void LeaderboardManager::UpdatePlayerScore() {
  // Added up anew each time, so calling this again after an unlock doesn't count a map twice.
  localScore = 0;
  for (const MapName map : Saved::UnlockedMaps()) {
    if (map != MapName::Map6_FastFoodRestaurant) {
      localScore += static_cast<float>(IncomeLimits::GetLimitIncome(map));
    }
  }
}

engine::FrameTask LeaderboardManager::C_UpdateLeaderboard() {
  while (true) {
    // Waits before sending, so leaving the overworld sends nothing at once. The interval is asked
    // for again in every round, and a changed setting counts from the next one.
    co_await engine::Seconds(GameConfigTable::AutoUpdateLeaderboardSec());
    UpdateLeaderboard();
  }
}

void LeaderboardManager::UpdateLeaderboard() {
  // Until the rankings are unlocked and the player has a name, nothing is sent and no best is
  // saved.
  if (!Saved::IsLeaderboardUnlocked() || Saved::PlayerName().empty()) return;
  const int score = GetLocalScore();
  // Must be asked before saving. With a best of 500 and a score of 700, saving first would make
  // the best 700, and 700 doesn't beat itself.
  if (!LeaderboardHelper::CanUploadScore(score, LeaderboardSortOrder::Descending)) return;
  LeaderboardHelper::SaveToLocal(score);
  UploadScore(score);
}

void LeaderboardManager::UploadScore(int score) {
  // While this mark stands, CanUploadScore agrees every time, so the timer tries again until a
  // score arrives. Saving the score as a best is left to the caller, as UpdateLeaderboard does.
  LeaderboardHelper::SetStillToSend(true);
  // The callback is bound to the helper and not to this manager, and it touches nothing of the
  // manager.
  ScoreUpload::Send(StageNumber, score, startTime, {&LeaderboardHelper::Instance(), [](bool hasArrived) {
                                                      if (hasArrived)
                                                        LeaderboardHelper::SetStillToSend(false);
                                                    }});
}

// ---- the lists

engine::TaskHandle LeaderboardManager::DownloadScores(LeaderboardType type,
                                                      ScoreDownload::Callback callback) {
  ScoreDownload& download = type == LeaderboardType::Daily    ? daily_
                            : type == LeaderboardType::Weekly ? weekly_
                                                              : allTime_;
  return download.Ask(LeaderboardHelper::GenerateBaseInformation(false, StageNumber), -1,
                      std::move(callback));
}

// Points into the shared lists, so it must not be kept past the next GetRankDataForUi of this type
// or past entering the overworld, which clears them.
const LeaderboardDataList* LeaderboardManager::GetCache(LeaderboardType type) {
  const auto& rows = Known(type).rows;
  return rows ? &*rows : nullptr;
}

int LeaderboardManager::GetCacheRank(LeaderboardType type) {
  return Known(type).rank;
}

std::vector<LeaderboardDataEntry> LeaderboardManager::GetRankDataForUi(LeaderboardType type,
                                                                       LeaderboardDataList datalist) {
  // An empty download leaves the list and rank known from before as they are.
  if (datalist.dataList.empty()) return {};
  // PlaceIn changes the list itself by putting in the player's row, so it has to run before the
  // list is moved into the cache.
  const int rank = PlayerRow::PlaceIn(datalist, PlayerRow::Create(StageNumber, GetLocalScore()));
  Known(type) = {.rows = std::move(datalist), .rank = rank};
  const auto& rows = Known(type).rows->dataList;
  // Copies at most 100 rows, while the cache keeps them all. A player in place 250 isn't among the
  // rows returned, but GetPlayerSelfData still finds him.
  return {rows.begin(), rows.begin() + static_cast<std::ptrdiff_t>(std::min(rows.size(), kMostRowsShown))};
}

LeaderboardDataEntry LeaderboardManager::GetPlayerSelfData(LeaderboardType type) const {
  const KnownList& list = Known(type);
  // Ranks count from 1 and rows from 0, so rank 3 is row 2. A rank of -1 wraps to a huge number
  // here, but the check for a positive rank turns it down before any row is read. Without a place
  // the player gets a fresh row with his present score.
  const auto place = static_cast<size_t>(list.rank - 1);
  return list.rows && list.rank > 0 && place < list.rows->dataList.size()
             ? list.rows->dataList[place]
             : PlayerRow::Create(StageNumber, GetLocalScore());
}

// ---- how the game opens it

void UIManager::ShowLeaderboard(Callback onShow, Callback onClose) {
  // Cleared before any popup opens; the menu entry takes its sign of news from this flag.
  Saved::IsFirstTimeShowLeaderboard.Set(false);
  if (!Saved::IsFirstTimeChangeName()) return OpenPopUp(PopUpType::Leaderboard, onShow, onClose);
  BasePopup::StampClickOpenTime();
  // The first time the player is asked for his name, and the rankings open when that popup closes.
  // Both callbacks wait for the rankings, so onClose isn't called after the name alone.
  OpenPopUp(PopUpType::ChangePlayerName, {}, {this, [=, this] {
                                                BasePopup::StampClickOpenTime();
                                                OpenPopUp(PopUpType::Leaderboard, onShow, onClose);
                                              }});
}

namespace {

// UnlockRankings sets the last of these flags, which makes the answer false from then on.
bool AreRankingsNew() {
  return EnableFeatureTable::EnableLeaderboard() && GameConfigTable::CanShowLeaderborad() &&
         !Saved::IsLeaderboardUnlocked();
}
engine::FrameTask UnlockRankings() {
  // Set before the update, which sends nothing while the rankings are locked.
  Saved::IsLeaderboardUnlocked.Set(true);
  // There may be no manager at this moment; the unlocking counts all the same.
  if (auto* rankings = LeaderboardManager::Instance()) rankings->UpdateLeaderboard();
  SideMenu::Refresh();
  co_return;
}
const Offer rankingsAfterPurchase{OfferMoment::Purchase, 50, &AreRankingsNew, &UnlockRankings,
                                  Manner::AtOnce};

// Whoever has unlocked the rankings keeps them, even if the config table no longer allows showing
// them.
bool AreRankingsOpen() {
  return EnableFeatureTable::EnableLeaderboard() &&
         (GameConfigTable::CanShowLeaderborad() || Saved::IsLeaderboardUnlocked());
}
// On an event's level the entry opens the event's own popup, which doesn't go through
// ShowLeaderboard where the flag is cleared.
bool WereRankingsNeverSeen() {
  return Saved::IsFirstTimeShowLeaderboard() && !SceneLoader::IsLiveEventLevel();
}
// In an event's store that of the event.
void OpenRankings(engine::Callback<> onShow, engine::Callback<> onClose) {
  SceneLoader::IsLiveEventLevel()
      ? LiveEventManager::Instance().ShowCurrentEventPopup(LiveEventPopupType::Leaderboard, onShow, onClose)
      : UIManager::Instance()->ShowLeaderboard(onShow, onClose);
}
const MenuEntry rankingsEntry{{.name = "Leaderboard",
                               .opens = PopUpType::Leaderboard,
                               .side = MenuButton::Side::Left,
                               .order = 30,
                               .isShown = &AreRankingsOpen,
                               .hasNews = &WereRankingsNeverSeen,
                               .open = &OpenRankings,
                               .logName = "open_leaderboard"}};

// An applied cloud save may bring other unlocked maps. The score isn't left at 0 but added up
// again from them.
void ForgetScore() {
  if (auto* rankings = LeaderboardManager::Instance()) rankings->ResetLocalScore();
}
const framework::Hears<OnCloudSaveAppliedEvent, &ForgetScore> forgetsScore;

}  // namespace

}  // namespace game
