/*
 * Keeps the player's score for a live event, sends it when it has grown, and gets the event's
 * ranking with the player placed in it. The score and a mark that it is still to be sent are saved
 * under keys made from the event's own, so a later object for the same event takes up a sending
 * that failed. UpdateRankings leads to the sending, while DownloadScores answers from known_ or
 * asks the backend. The event handlers at the end own one object for the running event and another
 * for the event whose final rank is asked for.
 */
#include "game/rankings/LiveEventRankings.h"

#include <algorithm>
#include <memory>

#include "engine/base/PerRun.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "framework/SceneObjectApi.h"
#include "game/liveevents/FinalRank.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/popups/PopupEvents.h"
#include "game/rankings/LeaderboardHelper.h"
#include "game/rankings/PlayerRow.h"
#include "game/rankings/ScoreUpload.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/wallet/WalletEvents.h"

namespace game {

using framework::GlobalContext;
using framework::SaveDataHelper;
using framework::SceneObjectApi;

// stillToSendKey_ is built from scoreSaveKey, so the header has to declare scoreSaveKey first.
// With isDuringEvent false nothing is sent until somebody calls UpdateRankings.
LiveEventRankings::LiveEventRankings(const LiveEventData& event, bool isDuringEvent)
    : money_(event.EventSaveKey()),
      scoreSaveKey(event.EventSaveKey() + "_score"),
      stillToSendKey_(scoreSaveKey + "_still_to_send"),
      stageNum(event.LeaderboardStageNum),
      startTime(ScoreUpload::GetCurrentTimestamp(event.StartDate)) {
  if (!isDuringEvent) return;
  UpdateRankings();
  SceneObjectApi::BvStartFrameTask(uploadScoreFrameTask, GlobalContext::Instance(), C_UploadScore());
}

// ---- the player's score

int LiveEventRankings::Score() const {
  return SaveDataHelper::Instance().GetInt(scoreSaveKey, 0);
}

engine::FrameTask LiveEventRankings::C_UploadScore() {
  // Has no end of its own. The task runs on GlobalContext and could outlive this object, so the
  // destructor stops it.
  while (true) {
    co_await engine::Seconds(GameConfigTable::AutoUpdateLeaderboardSec());
    UpdateRankings();
  }
}

void LiveEventRankings::StopUpdateScores() {
  SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), uploadScoreFrameTask, false);
}

void LiveEventRankings::UpdateRankings() {
  // Without a name the score isn't even saved. Nothing is lost, as a later call reads the whole
  // lifetime amount again.
  if (PlayerPrefsProperties::PlayerName().empty()) return;
  UpdatePlayerScore();
  if (SaveDataHelper::Instance().GetBool(stillToSendKey_, false)) UploadScore();
}

void LiveEventRankings::UpdatePlayerScore() {
  const int earned = money_.LifeTimeAmount();
  // With 250 saved, an amount of 300 is stored and marked for sending, while another 250 changes
  // nothing.
  if (earned <= Score()) return;
  SaveDataHelper::Instance().SetInt(scoreSaveKey, earned);
  SaveDataHelper::Instance().SetBool(stillToSendKey_, true);
}

// The answer counts even when this ranking is gone by then.
void LiveEventRankings::UploadScore() {
  // This standing was placed with the former score, so the next DownloadScores has to ask anew.
  known_.reset();
  const auto keep = [key = stillToSendKey_, score = Score(), scoreKey = scoreSaveKey](bool hasArrived) {
    SaveDataHelper& save = SaveDataHelper::Instance();
    // If the score has grown from 250 to 300 while 250 was on its way, the mark stays and 300 is
    // still sent.
    if (hasArrived && save.GetInt(scoreKey, 0) == score) save.SetBool(key, false);
  };
  ScoreUpload::Send(stageNum, Score(), startTime, {&SaveDataHelper::Instance(), keep});
}

// ---- the list

LiveEventRankings::Standing LiveEventRankings::PlacePlayer(LeaderboardDataList list) const {
  const LeaderboardDataEntry player = PlayerRow::Create(stageNum, Score());
  const int rank = Score() > 0 ? PlayerRow::PlaceIn(list, player) : PlayerRow::NOT_ON_LEADERBOARD_RANK;
  // Cut only after the placing, so in a list of 450 rows he can have the rank 420 though no more
  // than 400 rows are shown.
  if (list.dataList.size() > MAX_COUNT) list.dataList.resize(MAX_COUNT);
  return {.rows = std::move(list.dataList), .player = player, .rank = rank};
}

void LiveEventRankings::DownloadScores(const engine::Answer<const Standing&>& answer) {
  if (known_) return answer.Give(*known_);
  const auto place = [this, answer](const LeaderboardDataList& list, const std::string& error) {
    if (!error.empty()) return answer.Fail();
    const Standing standing = PlacePlayer(list.Descending());
    // Looks at the backend's list and not at the standing, which can hold the player's own row
    // even when no other came. An empty list is answered but not kept, so the next caller asks
    // again.
    if (!list.dataList.empty()) known_ = standing;
    answer.Give(standing);
  };
  download_.Ask(LeaderboardHelper::GenerateBaseInformation(false, stageNum), -1, {this, place});
}

void LiveEventRankings::DownloadRanking(const engine::Answer<int>& answer) {
  DownloadScores({this, [answer](const Standing& standing) { answer.Give(standing.rank); },
                  [answer] { answer.Fail(); }});
}

// ---- the events as they come and go

namespace {

// Kept apart so that the next event can start while the rank in the last one is still on its way.
struct EventRankings {
  std::unique_ptr<LiveEventRankings> current;
  std::unique_ptr<LiveEventRankings> ended;  // while its final rank is asked for
};
engine::PerRun<EventRankings> rankings;

// Tells only what is known and starts no download.
std::string TellRank() {
  const int rank = rankings->current ? rankings->current->KnownRank() : PlayerRow::NOT_ON_LEADERBOARD_RANK;
  return rank > 0 ? std::to_string(rank) : "none";
}

void OnEventStart() {
  const auto event = LiveEventConfigTable::Instance().CurrentEventData();
  if (event) rankings->current = std::make_unique<LiveEventRankings>(*event, true);
}
const framework::Hears<LiveEventStartEvent, &OnEventStart> hearsStart;

void TellOfRank() {
  engine::Facts::Add("event_rank", &TellRank);
}
const framework::Hears<OnInterfaceStartedEvent, &TellOfRank> tellsOfRank;

// What was earned in its last minutes counts too.
void OnEventEnd() {
  if (rankings->current) rankings->current->UpdateRankings();
  rankings->current = nullptr;
}
const framework::Hears<LiveEventEndEvent, &OnEventEnd> hearsEnd;

// From a list that was asked for after the end.
void AskForFinalRank(const LiveEventData& event, const engine::Answer<int>& answer) {
  rankings->ended = std::make_unique<LiveEventRankings>(event, false);
  // The rank counts this score even if it hasn't arrived yet, because PlacePlayer puts the saved
  // score into the list itself.
  rankings->ended->UpdateRankings();
  rankings->ended->DownloadRanking(answer);
}
const FinalRank::Registered registeredRank(&AskForFinalRank);

}  // namespace

LiveEventRankings* LiveEventRankings::Current() {
  return rankings->current.get();
}

}  // namespace game
