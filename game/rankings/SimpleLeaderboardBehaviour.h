#pragma once

#include "engine/scene/Component.h"
#include "game/rankings/LeaderboardHelper.h"

namespace game {

// Any board, for the scene that has this component. It is found by the service locator.
// Nothing in the game uses it yet.
class SimpleLeaderboardBehaviour : public engine::Component {
 public:
  bool IsAscending = false;  // less is better

  static auto Fields() { return engine::Fields<&SimpleLeaderboardBehaviour::IsAscending>(); }

  engine::CallbackList<const LeaderboardRequestResult&> ScoresDownloaded;

  void UploadScore(const std::string& playerName, int score,
                   const engine::OrderedMap<std::string, std::string>& metaData, int stageNumber);
  void DownloadAllTimeScores(int stageNumber);
  void DownloadDailyScores(int stageNumber);
  void DownloadWeeklyScores(int stageNumber);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnDownloaded(const LeaderboardDataList& list, const std::string& error);
  LeaderboardHelper::Callback WhenDownloaded() {
    return LeaderboardHelper::Callback::To<&SimpleLeaderboardBehaviour::OnDownloaded>(this);
  }
};

}  // namespace game
