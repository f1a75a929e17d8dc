#pragma once

#include <optional>
#include <vector>

#include "engine/base/Answer.h"
#include "engine/scene/FrameTask.h"
#include "game/liveevents/LiveEventMoney.h"
#include "game/rankings/ScoreDownload.h"

namespace game {

struct LiveEventData;

// Who has earned how much in the store of a live event. While it runs, what the player has earned is sent
// from time to time; the list that he saw last stays known until then.
class LiveEventRankings : public engine::Object {
 public:
  static constexpr size_t MAX_COUNT = 400;  // of rows that are shown

  struct Standing {
    std::vector<LeaderboardDataEntry> rows;  // the best first, with the player among them if he has a rank
    LeaderboardDataEntry player;
    int rank;
  };

  // That of the running event; none without one.
  static LiveEventRankings* Current();

  LiveEventRankings(const LiveEventData& event, bool isDuringEvent);
  ~LiveEventRankings() override { StopUpdateScores(); }

  // The most that was earned so far.
  int Score() const;
  // Sends it when it has grown, or when it didn't arrive the last time.
  void UpdateRankings();
  void StopUpdateScores();

  // Whoever has earned nothing, or stands far below a long list, has the rank
  // PlayerRow::NOT_ON_LEADERBOARD_RANK. What is known is told at once.
  void DownloadScores(const engine::Answer<const Standing&>& answer);
  void DownloadRanking(const engine::Answer<int>& answer);
  // As it was when somebody asked last.
  int KnownRank() const { return known_ ? known_->rank : -1; }

 private:
  engine::FrameTask C_UploadScore();
  void UpdatePlayerScore();
  void UploadScore();
  Standing PlacePlayer(LeaderboardDataList list) const;

  const LiveEventMoney money_;
  const std::string scoreSaveKey;
  const std::string stillToSendKey_;
  const int stageNum;
  const int64_t startTime;  // in seconds since 1970
  engine::TaskHandle uploadScoreFrameTask;
  ScoreDownload download_{LeaderboardType::AllTime, "LE Leaderboard"};
  std::optional<Standing> known_;
};

}  // namespace game
