#pragma once

#include <vector>

#include "game/rankings/ScoreDownload.h"
#include "game/stage/MonoInstance.h"

namespace game {

struct OnNodeUnlockEvent;

// How the player's stores do among those of others: his score is what they can hold together while he is
// elsewhere. Each store has one; what it knows of the lists stays until the player leaves for the town.
class LeaderboardManager : public MonoSingleton<LeaderboardManager> {
 public:
  static constexpr int StageNumber = 202406;

  static engine::FieldList<LeaderboardManager> Fields() { return {}; }

  int GetLocalScore() const;
  void UpdatePlayerScore();
  void ResetLocalScore() { UpdatePlayerScore(); }
  // Sends the score when that is worth it.
  void UpdateLeaderboard();
  void UploadScore(int score);

  engine::TaskHandle DownloadScores(LeaderboardType type, ScoreDownload::Callback callback);
  // None until it was asked for.
  static const LeaderboardDataList* GetCache(LeaderboardType type);
  static int GetCacheRank(LeaderboardType type);
  // Gives the rows to show: the player has his place among them, and the list is kept with it. What comes in
  // is sorted, the best first.
  std::vector<LeaderboardDataEntry> GetRankDataForUi(LeaderboardType type, LeaderboardDataList datalist);
  LeaderboardDataEntry GetPlayerSelfData(LeaderboardType type) const;

  void OnStart() override;
  void OnDestroyed() override;

 private:
  engine::FrameTask C_UpdateLeaderboard();
  void OverWorldCleanLeaderboardCache();
  void OnLeaveOverworld();
  void OnNodeUnlock(OnNodeUnlockEvent& event);

  ScoreDownload daily_{LeaderboardType::Daily};
  ScoreDownload weekly_{LeaderboardType::Weekly};
  ScoreDownload allTime_{LeaderboardType::AllTime};
  engine::TaskHandle updateLeaderboardFrameTask;
  float localScore = 0;
  int64_t startTime = 0;  // of playing, in seconds since 1970
};

}  // namespace game
