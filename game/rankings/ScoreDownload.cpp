/*
 * Gets the scores of one ranking from the backend and gives them to those who wait. Ask adds a
 * callback and sends a request; Finish reads the reply and tells everyone waiting by then, with a
 * list and an error text that is empty on success.
 */
#include "game/rankings/ScoreDownload.h"

#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "game/rankings/LeaderboardHelper.h"

namespace game {
namespace {

using framework::CorvexConsts;
using framework::HttpRequest;

const char* AddressOf(LeaderboardType period) {
  switch (period) {
    case LeaderboardType::Daily: return CorvexConsts::API_GET_DAILY_SCORES_BY_STAGE_NUM;
    case LeaderboardType::Weekly: return CorvexConsts::API_GET_WEEKLY_SCORES_BY_STAGE_NUM;
    case LeaderboardType::AllTime: break;
  }
  return CorvexConsts::API_GET_ALL_TIME_SCORES_BY_STAGE_NUM;
}

}  // namespace

engine::TaskHandle ScoreDownload::Ask(HttpRequest::Fields form, int onlyStage, Callback callback) {
  waiting_ += std::move(callback);
  onlyStage_ = onlyStage;
  const auto finish = [self = engine::Ref(this)](bool isSuccess, const std::string& result,
                                                 const std::string& error) {
    // The reply can come when this object is gone, and then it is dropped.
    if (self) self->Finish(isSuccess, result, error);
  };
  const auto request = HttpRequest::Request(
      AddressOf(period_), std::move(form), framework::GlobalContext::Environment().CurrentPlatform(), finish);
  // No reply will come for a request that wasn't made, so those who wait are told here.
  if (!request.WasSet()) Finish(false, "", "0:nothing was sent");
  return request;
}

void ScoreDownload::Finish(bool isSuccess, const std::string& result, const std::string& error) {
  LeaderboardDataList list;
  std::string problem = error;
  if (isSuccess) {
    list = LeaderboardHelper::ParseLeaderboardScores(result, onlyStage_);
    // Nothing at all is no empty ranking, in which whoever comes would be the first.
    if (list.dataList.empty() && !LeaderboardHelper::IsStatus(result)) problem = "0:the reply can't be read";
  }
  if (!problem.empty()) {
    framework::BvDebug::LogWarningFormat(logTag_, "Leaderboard download failed, result = {0}, error = {1}",
                                         result, problem);
  }
  // Emptied before anyone is called, so that a callback which asks again waits for the next reply
  // instead of being lost with this one.
  std::exchange(waiting_, {}).Notify(list, problem);
}

}  // namespace game
