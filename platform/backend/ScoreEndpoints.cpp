#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Text.h"
#include "platform/ScoreProof.h"
#include "platform/backend/Endpoints.h"
#include "platform/backend/Neighbours.h"

// "scores": {BOARD: {"since", "players": {DEVICE: {"name", "tag", "allTime", "daily", "weekly", "proof"}}}}.
// The three in the middle are the best score of each time, as {"score", "time"}; "since" is when the board
// began. The neighbours who play along are in "neighbours-people.csv" and "neighbours-pace.csv", if the
// folder has them.

namespace platform {
namespace {

using engine::DateTime;
using engine::Value;

constexpr size_t kMostTag = 1024;
constexpr size_t kMostRows = 1000;
// Boards from here on are the game's own, on which only proven scores count.
constexpr int kFirstProvenStage = 1000;
constexpr int kStoresStage = 202406;
// Nobody has played for longer, and proofs take their time.
constexpr int64_t kLongestSpan = 20ll * 365 * 24 * 3600;
constexpr int64_t kLatest = 253'402'300'799;  // no date comes after the year 9999

DateTime Now() {
  return engine::Clock::UtcNow();
}
int64_t ReadNumber(const BackendForm& form, std::string_view name) {
  if (const auto number = engine::ParseNumber<int64_t>(form.Get(name))) return *number;
  throw Refusal("badNumber", "\"" + std::string(name) + "\" is no whole number");
}

// ---- rows are lines of fields, so nothing in them may look like the end of either

std::string Clean(std::string text) {
  std::erase_if(text, [](unsigned char letter) { return letter < ' ' || letter == ';' || letter == '='; });
  return text;
}
// Texts by their names; what is anything else isn't handed on.
Value::Map ReadTag(const std::string& text) {
  const auto tag = engine::ReadJson(text);
  Value::Map clean;
  if (!tag) return clean;
  for (const auto& [name, member] : tag->Members()) {
    if (const auto* value = member.As<std::string>()) clean[Clean(name)] = Clean(*value);
  }
  return clean;
}

// ---- what is kept

std::string BoardOf(const BackendForm& form) {
  const std::string* isSandbox = form.fields.Find("isSandbox");
  return form.app + "/" + std::to_string(ReadNumber(form, "stageNum")) +
         (isSandbox && *isSandbox == "1" ? "/sandbox" : "");
}

struct Period {
  const char* name;
  bool (*isOver)(DateTime time);  // the one in which that was
};
const Period kAllTime{"allTime", [](DateTime) { return false; }};
const Period kDaily{"daily", [](DateTime time) { return time.Date() != Now().Date(); }};
const Period kWeekly{"weekly", [](DateTime time) {
                       const auto weekOf = [](DateTime date) {
                         return date.Ticks() / engine::TimeSpan::kPerDay / 7;  // they begin on Mondays
                       };
                       return weekOf(time) != weekOf(Now());
                     }};

// None when there is none of this time.
std::optional<int64_t> GetScore(const Value& player, const Period& period) {
  const Value& best = player[period.name];
  const auto* score = best["score"].As<int64_t>();
  const auto* time = best["time"].As<int64_t>();
  if (!score || !time || period.isOver(DateTime::FromUnixSeconds(static_cast<double>(*time)))) return {};
  return *score;
}

void KeepScore(Value& player, const Period& period, int64_t score, bool isLessBetter) {
  const auto best = GetScore(player, period);
  if (best && (isLessBetter ? score >= *best : score <= *best)) return;
  player[period.name] = Value::Map{{"score", score}, {"time", Now().UnixSeconds()}};
}

// ---- what games go by

// Of a table as they get it, each as "pk_key=1;stage_num=1000;".
std::vector<std::string> ReadRows(const Backend& backend, std::string_view table) {
  if (!backend.GetSetup().configuration) return {};
  std::vector<std::string> rows;
  const auto tables = engine::ReadJson(ReadConfiguration(backend));
  if (!tables) return {};
  for (const Value& entry : (*tables)["result"]["summaryData"].Items()) {
    const auto* row = entry["dataValue"].As<std::string>();
    if (row && entry["dataType"] == Value(table)) rows.push_back(*row);
  }
  return rows;
}

// Empty when the row has no such column.
std::string_view FindCell(std::string_view row, std::string_view column) {
  for (const std::string_view cell : engine::Split(row, ';')) {
    if (cell.starts_with(column) && cell.substr(column.size()).starts_with('=')) {
      return cell.substr(column.size() + 1);
    }
  }
  return {};
}

int64_t ReadProofStep(const Backend& backend) {
  constexpr int64_t kUsual = 300;
  for (const std::string& row : ReadRows(backend, "GameConfig")) {
    if (FindCell(row, "pk_key") != "LeaderboardCryptoHashInterval") continue;
    const auto seconds = engine::ParseNumber<int64_t>(FindCell(row, "value"));
    return seconds && *seconds > 0 ? *seconds : kUsual;
  }
  return kUsual;
}

// ---- what is sent

// Raises a Refusal when the proof is wrong. `known` is the one before, from which it can go on.
void CheckProof(const BackendForm& form, int64_t step, Value& known) {
  const std::string& device = form.Get("uid");
  const int64_t start = ReadNumber(form, "stime");
  const int64_t end = ReadNumber(form, "etime");
  if (start < 0 || end <= start || end - start > kLongestSpan || end > kLatest) {
    throw Refusal("badSpan", "nobody has played for that long");
  }
  ScoreProof proof;
  engine::FromValue(known, proof);
  if (!proof.IsOf(device, start, step)) proof = ScoreProof::Begin(device, start, step);
  if (proof.ReachTo(end) != form.Get("chash")) throw Refusal("badProof", "this score is not proven");
  known = engine::ToValue(proof);
}

std::string AddScore(Backend& backend, const BackendForm& form) {
  const int64_t score = ReadNumber(form, "score");
  if (score < INT32_MIN || score > INT32_MAX) throw Refusal("badNumber", "nobody has such a score");
  const std::string& device = form.Get("uid");
  Value boards = backend.Read("scores");
  Value& board = boards[BoardOf(form)];
  Value player = board["players"][device];
  if (ReadNumber(form, "stageNum") >= kFirstProvenStage) {
    CheckProof(form, ReadProofStep(backend), player["proof"]);
    const int64_t start = ReadNumber(form, "stime");
    if (board["since"].IsNone() || board["since"].To<int64_t>() > start) board["since"] = start;
  }
  player["name"] = Clean(form.Get("name"));
  player["tag"] = ReadTag(form.Get("tag", kMostTag));
  const std::string* order = form.fields.Find("order");
  for (const Period& period : {kAllTime, kDaily, kWeekly}) {
    KeepScore(player, period, score, order && *order == "asc");
  }
  board["players"][device] = std::move(player);
  backend.Write("scores", boards);
  return Backend::Ok(Value::Map());
}

// ---- what is asked for

struct Row {
  int64_t score;
  std::string name;
  std::string tag;
  DateTime date;
};

std::string ReadNeighbours(const Backend& backend, const std::string& table) {
  const std::string file = backend.PathOf("neighbours-" + table + ".csv");
  const auto& builtIn = backend.GetSetup().neighbours;
  return engine::Files::IsFile(file) ? engine::Files::ReadText(file) : builtIn ? builtIn(table) : "";
}

// From when to when an event's scores count, as the calendar says that games get; none for a stage without
// one.
std::optional<std::pair<DateTime, DateTime>> FindEvent(const Backend& backend, int64_t stage) {
  for (const std::string& row : ReadRows(backend, "LiveEventConfig")) {
    if (FindCell(row, "stage_num") != std::to_string(stage)) continue;
    const auto begin = DateTime::Parse(FindCell(row, "start_date"));
    const auto end = DateTime::Parse(FindCell(row, "end_date"));
    if (begin && end) return std::pair(*begin, *end);
  }
  return {};
}

void AddNeighbours(const Backend& backend, int64_t stage, DateTime since, const Period& period,
                   std::vector<Row>& rows) {
  if (stage < kFirstProvenStage) return;
  const bool isOfStores = stage == kStoresStage;
  const auto event = isOfStores ? std::nullopt : FindEvent(backend, stage);
  const Neighbours neighbours(ReadNeighbours(backend, "people"), ReadNeighbours(backend, "pace"));
  const auto board = isOfStores ? Neighbours::Board::Stores : Neighbours::Board::Event;
  for (const auto& player : neighbours.ScoresOf(board, event ? event->first : since,
                                                event ? std::min(event->second, Now()) : Now())) {
    if (period.isOver(player.date)) continue;
    const Value::Map tag{{"udid", "neighbour " + player.name},
                         {"hatId", std::to_string(player.hat)},
                         {"outfitId", std::to_string(player.outfit)}};
    rows.push_back({player.score, Clean(player.name), engine::WriteJson(tag), player.date});
  }
}

std::string GetScores(const Backend& backend, const BackendForm& form, const Period& period) {
  const Value boards = backend.Read("scores");
  const Value& board = boards[BoardOf(form)];
  const int64_t stage = ReadNumber(form, "stageNum");
  std::vector<Row> rows;
  for (const auto& [device, player] : board["players"].Members()) {
    const auto score = GetScore(player, period);
    if (!score) continue;
    const auto time = static_cast<double>(player[period.name]["time"].To<int64_t>());
    rows.push_back(
        {*score, player["name"].Format(), engine::WriteJson(player["tag"]), DateTime::FromUnixSeconds(time)});
  }
  const auto* since = board["since"].As<int64_t>();
  // It may have begun by a clock that was ahead.
  const DateTime begin = since ? DateTime::FromUnixSeconds(static_cast<double>(*since)) : Now();
  AddNeighbours(backend, stage, std::min(begin, Now()), period, rows);
  std::ranges::stable_sort(rows, std::greater(), &Row::score);
  if (rows.size() > kMostRows) rows.resize(kMostRows);

  std::string lines = "status=ok\n";
  for (const Row& row : rows) {
    lines += engine::Format("stageNum={0};;;name={1};;;score={2};;;scoreDate={3};;;tag={4}\n", stage,
                            row.name, row.score, row.date.Format("yyyyMMddHHmmss"), row.tag);
  }
  return lines;
}

}  // namespace

void AddScores(Backend& backend) {
  backend.Describe("scores", R"({"*": {"since": 0, "players": {"*": {}}}})");
  backend.Add("/score/addScore", &AddScore);
  const auto addList = [&backend](const char* path, const Period& period) {
    backend.Add(path, [&period](const Backend& asked, const BackendForm& form) {
      return GetScores(asked, form, period);
    });
  };
  addList("/score/getAllTimeScoresByStageNum", kAllTime);
  addList("/score/getDailyScoresByStageNum", kDaily);
  addList("/score/getWeeklyScoresByStageNum", kWeekly);
}

}  // namespace platform
