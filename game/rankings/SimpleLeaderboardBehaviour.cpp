/*
 * Hands uploads and downloads on to LeaderboardHelper, and tells the answers to those who listen
 * to ScoresDownloaded. Whichever period was asked for, the answer comes through OnDownloaded,
 * which doesn't pass on the period or the stage. The component has to be created before the
 * service locator can find it, and is taken out again when destroyed.
 */
#include "game/rankings/SimpleLeaderboardBehaviour.h"

#include "framework/ServiceLocator.h"

namespace game {
namespace {

const engine::Registered<SimpleLeaderboardBehaviour> registeredSimpleLeaderboardBehaviour;

}  // namespace

void SimpleLeaderboardBehaviour::OnCreated() {
  framework::ServiceLocator::Default().RegisterService(this);
}
void SimpleLeaderboardBehaviour::OnDestroyed() {
  framework::ServiceLocator::Default().UnregisterService<SimpleLeaderboardBehaviour>();
}

void SimpleLeaderboardBehaviour::UploadScore(const std::string& playerName, int score,
                                             const engine::OrderedMap<std::string, std::string>& metaData,
                                             int stageNumber) {
  const auto order = IsAscending ? LeaderboardSortOrder::Ascending : LeaderboardSortOrder::Descending;
  LeaderboardHelper::Instance().UploadScore(playerName, score, order, metaData, stageNumber);
}

void SimpleLeaderboardBehaviour::DownloadAllTimeScores(int stageNumber) {
  LeaderboardHelper::Instance().DownloadAllTimeScores(WhenDownloaded(), stageNumber);
}
void SimpleLeaderboardBehaviour::DownloadDailyScores(int stageNumber) {
  LeaderboardHelper::Instance().DownloadDailyScores(WhenDownloaded(), stageNumber);
}
void SimpleLeaderboardBehaviour::DownloadWeeklyScores(int stageNumber) {
  LeaderboardHelper::Instance().DownloadWeeklyScores(WhenDownloaded(), stageNumber);
}

void SimpleLeaderboardBehaviour::OnDownloaded(const LeaderboardDataList& list, const std::string& error) {
  // The order is that of IsAscending when the answer comes, not when it was asked for. The sorted
  // list is this method's own, so its rows can be moved out.
  LeaderboardDataList sorted = IsAscending ? list.Ascending() : list.Descending();
  ScoresDownloaded({.Scores = std::move(sorted.dataList), .Error = error});
}

}  // namespace game
