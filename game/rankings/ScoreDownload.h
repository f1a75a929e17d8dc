#pragma once

#include "engine/base/Callback.h"
#include "framework/BvDebug.h"
#include "framework/HttpRequest.h"
#include "game/rankings/LeaderboardDataEntry.h"
#include "game/terms/LeaderboardType.h"

namespace game {

// The scores of one period. Whoever asks while others wait for them is answered together with them.
class ScoreDownload : public engine::Object {
 public:
  // The error is empty when there is none; else the list is.
  using Callback = engine::Callback<const LeaderboardDataList&, const std::string&>;

  explicit ScoreDownload(LeaderboardType period, framework::LogTag logTag = "Leaderboard")
      : period_(period), logTag_(logTag) {}

  // Only the rows of the stage that was asked for last are kept, unless that is -1.
  engine::TaskHandle Ask(framework::HttpRequest::Fields form, int onlyStage, Callback callback);

 private:
  void Finish(bool isSuccess, const std::string& result, const std::string& error);

  const LeaderboardType period_;
  const framework::LogTag logTag_;
  int onlyStage_ = -1;
  engine::CallbackList<const LeaderboardDataList&, const std::string&> waiting_;
};

}  // namespace game
