/*
 * Keeps the player's best scores in the save data, sends scores as form requests and reads the
 * text replies back into rows. An upload first starts any day or week that has run out, then saves
 * the score and marks it as still to be sent; a successful reply takes the mark away.
 * CanUploadScore looks at the same bests and the same mark, so a score that got lost is offered
 * again. Replies are taken apart in three steps: lines, fields ending in ";;;", and pieces between
 * equals signs.
 */
#include "game/rankings/LeaderboardHelper.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveKeys.h"

namespace game {
namespace {

using engine::Value;
using framework::BvDebug;
using framework::HttpRequest;
using framework::SaveDataHelper;
using framework::SaveKeys;

constexpr std::string_view TAG = "Leaderboard";
constexpr std::string_view kStillToSend = "Brimvel_Leaderboard_STILL_TO_SEND";

// ---- the player's best

struct Best {
  LeaderboardType period;
  std::string_view key;
  std::string_view name = {};
  std::string_view beginKey = {};
  int64_t seconds = 0;  // 0 for ever
};
// The order matters to the log line in SaveToLocal, which takes all time, day and week by index.
// LocalHighScore uses what it finds here without a check, so a period that is asked for needs its
// entry.
constexpr Best kBests[] = {
    {LeaderboardType::AllTime, SaveKeys::LEADERBOARD_ALLTIME_HIGH_SCORE},
    {LeaderboardType::Daily, SaveKeys::LEADERBOARD_DAILY_HIGH_SCORE, "daily",
     SaveKeys::LEADERBOARD_DAILY_REFRESH_TIME, 86400},
    {LeaderboardType::Weekly, SaveKeys::LEADERBOARD_WEEKLY_HIGH_SCORE, "weekly",
     SaveKeys::LEADERBOARD_WEEKLY_REFRESH_TIME, 604800},
};

int64_t ValueOf(const Best& best) {
  return SaveDataHelper::Instance().GetLong(best.key, 0);
}

// By the clock on the wall.
int64_t LocalSeconds() {
  // Whole seconds since 1970 in local time, so a change of time zone moves the result as well.
  return (engine::Clock::LocalNow().Ticks() - engine::DateTime::UnixEpoch().Ticks()) /
         engine::TimeSpan::kPerSecond;
}

// ---- a reply, line by line

std::vector<std::string_view> SplitFields(std::string_view record) {
  constexpr std::string_view kEnd = ";;;";
  std::vector<std::string_view> fields;
  while (!record.empty()) {
    // Without a further separator find gives npos, and the minimum turns that into the rest of the
    // record. For "a=1;;;b=2" the first length is 3, six characters are removed, and "b=2" is left
    // for the next round.
    const size_t length = std::min(record.find(kEnd), record.size());
    if (length > 0) fields.push_back(record.substr(0, length));
    record.remove_prefix(std::min(length + kEnd.size(), record.size()));
  }
  return fields;
}

std::optional<Value::Map> ReadTag(const std::string& text) {
  // No tag at all counts as an empty map, while JSON that can't be read or isn't an object gives
  // no map. Callers can tell the two apart.
  if (text.empty() || text == "null") return Value::Map();
  const auto tag = engine::ReadJson(text);
  const auto* members = tag ? tag->As<Value::Map>() : nullptr;
  return members ? std::optional(*members) : std::nullopt;
}

// False when the record has no score.
bool ReadRecord(std::string_view record, LeaderboardDataEntry& entry) {
  bool isScored = false;
  for (const std::string_view field : SplitFields(record)) {
    // Empty pieces are dropped, so "score=" has a key and no values. "name=a=b" has the values a
    // and b, and the last one wins.
    const auto pieces = engine::Split(field, '=', engine::EmptyParts::Drop);
    if (pieces.empty()) continue;
    const std::string_view key = pieces.front();
    const std::vector values(pieces.begin() + 1, pieces.end());
    const std::string_view last = values.empty() ? std::string_view() : values.back();
    if (key == "stageNum") {
      for (const std::string_view value : values) entry.stageNum = engine::ToNumber<int32_t>(value);
    } else if (key == "score") {
      // Each piece is converted, so one that is no number throws even when a good one follows.
      // ParseLeaderboardScores catches that.
      for (const std::string_view value : values) entry.score = engine::ToNumber<int64_t>(value);
      isScored = isScored || !values.empty();
    } else if (key == "name" && !values.empty()) {
      entry.name = last;
    } else if (key == "scoreDate" && !values.empty()) {
      entry.scoreDate = last;
    } else if (key == "tag") {
      entry.metaData = ReadTag(engine::Join(values, ""));
    }
  }
  return isScored;
}

}  // namespace

// ---- the player's best

int64_t LeaderboardHelper::LocalHighScore(LeaderboardType period) {
  return ValueOf(*std::ranges::find(kBests, period, &Best::period));
}

void LeaderboardHelper::RefreshLocalData() {
  SaveDataHelper& save = SaveDataHelper::Instance();
  const int64_t now = LocalSeconds();
  for (const Best& best : kBests) {
    if (best.seconds == 0) continue;
    // A period that was never begun counts from 0, which makes the elapsed time huge, so the first
    // call starts it. With a day begun at 1000, the time 87400 still belongs to it and 87401
    // begins a new one at that very second, not at midnight.
    const int64_t elapsed = now - save.GetLong(best.beginKey, 0);
    BvDebug::DebugFormat(TAG, "{0} elapsed = {1}", best.name, elapsed);
    const bool isRunning =
        elapsed >= 0 && elapsed <= best.seconds;  // it began in days to come by a wrong clock
    if (isRunning) continue;
    BvDebug::DebugFormat(TAG, "reset {0}", best.name);
    save.SetLong(best.key, 0);
    save.SetLong(best.beginKey, now);
  }
}

void LeaderboardHelper::SaveToLocal(int64_t score) {
  BvDebug::DebugFormat(TAG, "SaveToLocal, score = {0}, allTimeHigh = {1}, dailyHigh = {2}, weeklyHigh = {3}",
                       score, ValueOf(kBests[0]), ValueOf(kBests[1]), ValueOf(kBests[2]));
  for (const Best& best : kBests) {
    // Bests are only raised here; RefreshLocalData is what sets those of the day and the week back
    // to 0.
    if (ValueOf(best) < score) SaveDataHelper::Instance().SetLong(best.key, score);
  }
}

bool LeaderboardHelper::CanUploadScore(int64_t score, LeaderboardSortOrder sortOrder) {
  // Has to come first, or a score would be measured against the best of a day that is over. An
  // equal score is not better, so sending the same one again needs the mark.
  RefreshLocalData();
  const bool isLessBetter = sortOrder == LeaderboardSortOrder::Ascending;
  return SaveDataHelper::Instance().GetBool(kStillToSend, false) ||
         std::ranges::any_of(kBests, [&](const Best& best) {
           return isLessBetter ? score < ValueOf(best) : score > ValueOf(best);
         });
}

void LeaderboardHelper::SetStillToSend(bool isWaiting) {
  SaveDataHelper::Instance().SetBool(kStillToSend, isWaiting);
}

// ---- requests

HttpRequest::Fields LeaderboardHelper::GenerateBaseInformation(bool isSandbox, int stageNumber) {
  return {{"appName", framework::GlobalContext::Environment().CurrentPlatform().appName},
          {"isSandbox", isSandbox ? "1" : "0"},
          {"uid", framework::ApplicationInfo::Udid()},
          {"stageNum", std::to_string(stageNumber)}};
}

// These letters end a field or a row of the reply that everybody gets.
std::string LeaderboardHelper::CleanName(std::string name) {
  // The name "a;;;score=x" becomes "ascorex" and can't add a field of its own to the row.
  std::erase_if(
      name, [](char letter) { return std::string_view(";=\r\n").find(letter) != std::string_view::npos; });
  return name;
}

void LeaderboardHelper::LogUpload(bool isSuccess, const std::string& result, const std::string& error) {
  BvDebug::Log(isSuccess ? "Upload score complete: " + result : "Upload score failed: " + error);
}

engine::TaskHandle LeaderboardHelper::UploadScore(
    const std::string& name, int64_t score, LeaderboardSortOrder sortOrder,
    const engine::OrderedMap<std::string, std::string>& metaData, int stageNumber) {
  // Must run before the score is saved: the other way round, a period that has run out would wipe
  // the score just written.
  RefreshLocalData();
  SaveToLocal(score);
  // Saved before the request goes out, so a failed request or the end of the game leaves the mark
  // standing and the next CanUploadScore says yes.
  SetStillToSend(true);
  Value::Map tag;
  for (const auto& [key, value] : metaData) tag[key] = value;
  HttpRequest::Fields form = GenerateBaseInformation(isSandbox, stageNumber);
  form["name"] = CleanName(name);
  // What is sent ends at 32 bits, while the local best keeps the full number: 3000000000 goes out
  // as 2147483647.
  form["score"] = std::to_string(std::min<int64_t>(score, INT32_MAX));
  form["order"] = sortOrder == LeaderboardSortOrder::Ascending ? "asc" : "desc";
  form["tag"] = engine::WriteJson(tag);
  return HttpRequest::Request(framework::CorvexConsts::API_ADD_SCORE, std::move(form),
                              framework::GlobalContext::Environment().CurrentPlatform(),
                              [](bool isSuccess, const std::string& result, const std::string& error) {
                                LogUpload(isSuccess, result, error);
                                if (isSuccess) SetStillToSend(false);
                              });
}

engine::TaskHandle LeaderboardHelper::DownloadAllTimeScores(Callback callback, int stageNumber) {
  return allTime_.Ask(GenerateBaseInformation(isSandbox, stageNumber), -1, std::move(callback));
}
engine::TaskHandle LeaderboardHelper::DownloadDailyScores(Callback callback, int stageNumber) {
  return daily_.Ask(GenerateBaseInformation(isSandbox, stageNumber), stageNumber, std::move(callback));
}
engine::TaskHandle LeaderboardHelper::DownloadWeeklyScores(Callback callback, int stageNumber) {
  return weekly_.Ask(GenerateBaseInformation(isSandbox, stageNumber), stageNumber, std::move(callback));
}

bool LeaderboardHelper::IsStatus(std::string_view record) {
  // Looks at the whole line, not just at its beginning.
  return record.find("status=ok") != std::string_view::npos;
}

LeaderboardDataList LeaderboardHelper::ParseLeaderboardScores(const std::string& result, int checkStateNum) {
  LeaderboardDataList list;
  try {
    for (const std::string_view record : engine::Split(result, '\n', engine::EmptyParts::Drop)) {
      // Status lines have no score and would otherwise be logged as invalid.
      if (IsStatus(record)) continue;
      LeaderboardDataEntry entry;
      if (!ReadRecord(record, entry)) {
        BvDebug::LogWarningFormat(TAG, "Invalid leaderboard data, raw data = {0}", record);
      } else if (checkStateNum == -1 || checkStateNum == entry.stageNum) {
        list.dataList.push_back(std::move(entry));
      }
    }
  } catch (const engine::ConversionError& failure) {
    BvDebug::LogWarningFormat(TAG, "Leaderboard parse failed, result = {0}, error = {1}", result,
                              failure.what());
  }
  return list;
}

}  // namespace game
