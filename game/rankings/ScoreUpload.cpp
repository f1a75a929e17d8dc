/*
 * Turns a score into a form and sends it to the game's add-score address. The end time is settled
 * first, then the saved proof is continued over that span, and the same two times go into the form
 * beside the hash. The three belong together: a time changed after the hash is made would no
 * longer be the one it was made from. The answer is logged before the caller hears of it.
 */
#include "game/rankings/ScoreUpload.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/SaveDataHelper.h"
#include "game/rankings/CryptoHashCalculator.h"
#include "game/rankings/LeaderboardHelper.h"
#include "game/rankings/PlayerRow.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

constexpr int64_t kShortestSpan = 60;

// Goes on from the last proof for this board, which is saved: the span grows for as long as the player plays.
std::string Prove(int stageNumber, int64_t startTime, int64_t endTime) {
  const std::string key = "Brimvel_Leaderboard_PROOF_" + std::to_string(stageNumber);
  auto& save = framework::SaveDataHelper::Instance();
  auto proof = save.Get(key, platform::ScoreProof());
  const auto hash = CryptoHashCalculator::Continue(proof, startTime, endTime,
                                                   GameConfigTable::LeaderboardCryptoHashInterval(),
                                                   framework::ApplicationInfo::Udid());
  // A proof that couldn't be continued isn't saved, so the last one stays in place. The score is
  // then sent all the same, with an empty hash.
  if (hash) save.Set(key, proof);
  return hash.value_or("");
}

}  // namespace

int64_t ScoreUpload::GetCurrentTimestamp(engine::DateTime currentDate) {
  // Whole seconds: the division drops what is left of a second.
  return (currentDate.Ticks() - engine::DateTime::UnixEpoch().Ticks()) / engine::TimeSpan::kPerSecond;
}

void ScoreUpload::Send(int stageNumber, int score, int64_t startTime, engine::Callback<bool> whenDone) {
  // The span is never under 60 seconds: a start of 1000 and a clock at 1030 give an end of 1060.
  // That also covers a clock that stands before the start.
  const int64_t endTime = std::max(GetCurrentTimestamp(engine::Clock::UtcNow()), startTime + kShortestSpan);
  const std::string hash = Prove(stageNumber, startTime, endTime);
  const LeaderboardDataEntry row = PlayerRow::Create(stageNumber, score);
  auto form =
      LeaderboardHelper::GenerateBaseInformation(LeaderboardHelper::Instance().isSandbox, stageNumber);
  form["name"] = LeaderboardHelper::CleanName(row.name);
  form["score"] = std::to_string(score);
  form["order"] = "desc";
  form["tag"] = engine::WriteJson(*row.metaData);
  form["stime"] = std::to_string(startTime);
  form["etime"] = std::to_string(endTime);
  form["chash"] = hash;
  framework::BvDebug::Debug("Leaderboard", "Start uploading... chash: " + hash);
  framework::HttpRequest::Send(
      framework::CorvexConsts::API_ADD_SCORE, std::move(form),
      [whenDone](bool isSuccess, const std::string& result, const std::string& error) {
        LeaderboardHelper::LogUpload(isSuccess, result, error);
        whenDone(isSuccess);
      });
}

}  // namespace game
