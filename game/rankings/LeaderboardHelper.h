#pragma once

#include "framework/Singleton.h"
#include "game/rankings/ScoreDownload.h"

namespace game {

enum class LeaderboardSortOrder { Ascending = 0, Descending = 1 };

struct LeaderboardRequestResult {
  std::vector<LeaderboardDataEntry> Scores;
  std::string Error;

  bool IsError() const { return !Error.empty(); }
};

// Scores of any board: the player's best ones, sending one, and asking for those of all players. The game's
// own boards prove theirs, see ScoreUpload.
class LeaderboardHelper : public framework::Singleton<LeaderboardHelper> {
 public:
  using Callback = ScoreDownload::Callback;

  bool isSandbox = false;

  // ---- the best that was sent; the day and the week begin when the last one is over
  static int64_t LocalHighScore(LeaderboardType period);
  // Better than one of them, or still to be sent because the last one didn't arrive.
  static bool CanUploadScore(int64_t score, LeaderboardSortOrder sortOrder);
  static void RefreshLocalData();
  static void SaveToLocal(int64_t score);
  // From before a score is sent until the backend has it, also when the game ends meanwhile.
  static void SetStillToSend(bool isWaiting);

  engine::TaskHandle UploadScore(const std::string& name, int64_t score, LeaderboardSortOrder sortOrder,
                                 const engine::OrderedMap<std::string, std::string>& metaData,
                                 int stageNumber);
  engine::TaskHandle DownloadAllTimeScores(Callback callback, int stageNumber);
  engine::TaskHandle DownloadDailyScores(Callback callback, int stageNumber);
  engine::TaskHandle DownloadWeeklyScores(Callback callback, int stageNumber);

  // Which app and device asks, and for which board.
  static framework::HttpRequest::Fields GenerateBaseInformation(bool isSandbox, int stageNumber);
  static std::string CleanName(std::string name);
  static void LogUpload(bool isSuccess, const std::string& result, const std::string& error);
  // The line with which a reply begins.
  static bool IsStatus(std::string_view record);
  // Ends at a number that can't be read, with what stands before it. -1 keeps the rows of all stages.
  static LeaderboardDataList ParseLeaderboardScores(const std::string& result, int checkStateNum = -1);

 private:
  ScoreDownload allTime_{LeaderboardType::AllTime};
  ScoreDownload daily_{LeaderboardType::Daily};
  ScoreDownload weekly_{LeaderboardType::Weekly};
};

}  // namespace game
