#include "platform/backend/Neighbours.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Csv.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"

namespace platform {
namespace {

using engine::DateTime;
using engine::TimeSpan;

// Without the heading.
std::vector<engine::CsvRecord> ReadRows(const std::string& table) {
  auto rows = engine::ReadCsv(table);
  if (!rows || rows->empty()) return {};
  return {rows->begin() + 1, rows->end()};
}

// None unless all of them are numbers.
std::vector<double> ReadNumbers(const engine::CsvRecord& row, size_t from, size_t count) {
  std::vector<double> numbers;
  for (size_t i = from; i < row.fields.size() && numbers.size() < count; ++i) {
    if (const auto number = engine::ParseNumber<double>(row.fields[i])) numbers.push_back(*number);
  }
  if (numbers.size() == count) return numbers;
  engine::Log::Warning("Nobody can read line " + std::to_string(row.line) + " of the neighbours");
  return {};
}

// From 0 to 1, the same for the same person and day on every machine.
double Chance(const std::string& name, int64_t day, uint32_t what) {
  uint32_t mixed = 2166136261u + what;
  const auto mix = [&](uint32_t byte) { mixed = (mixed ^ byte) * 16777619u; };
  for (const char letter : name) mix(static_cast<unsigned char>(letter));
  for (int shift = 0; shift < 32; shift += 8) mix(static_cast<uint32_t>(day >> shift) & 255);
  mixed ^= mixed >> 15;
  mixed *= 2246822519u;
  return ((mixed ^ mixed >> 13) & 0xFFFFFF) / double{0x1000000};
}

}  // namespace

Neighbours::Neighbours(const std::string& people, const std::string& pace) {
  for (const auto& row : ReadRows(people)) {
    const auto numbers = ReadNumbers(row, 1, 4);
    if (numbers.empty()) continue;
    people_.push_back({.name = row.fields[0],
                       .hat = static_cast<int>(numbers[0]),
                       .outfit = static_cast<int>(numbers[1]),
                       .minutes = std::max(numbers[2], 0.0),
                       .ahead = std::max(numbers[3], 0.0)});
  }
  for (const auto& row : ReadRows(pace)) {
    auto numbers = ReadNumbers(row, 0, 3);
    if (!numbers.empty()) pace_.push_back(std::move(numbers));
  }
  std::ranges::sort(pace_);
}

// A day's play is one sitting at some time between the morning and the late evening. For the beginning of an
// event everybody is there, so that nobody finds an empty ranking; some are quicker at it than others.
Neighbours::Played Neighbours::PlayedBy(const Person& person, Board board, DateTime since, DateTime now) {
  constexpr double kDaysOff = 0.15;
  Played played{.last = since};
  for (DateTime day = since.Date(); day <= now; day += TimeSpan::FromDays(1)) {
    const int64_t number = day.Ticks() / TimeSpan::kPerDay;
    const bool isOpening = board == Board::Event && day == since.Date();
    if (!isOpening && Chance(person.name, number, 0) < kDaysOff) continue;
    const double length = person.minutes * (0.5 + Chance(person.name, number, 1));
    const double luck = Chance(person.name, number, 2);
    const DateTime begin = isOpening ? since : std::max(since, day + TimeSpan::FromHours(7 + 15 * luck));
    const double done = std::min((now - begin).TotalMinutes(), length);
    if (done <= 0) continue;
    played.minutes += isOpening ? done * (0.5 + luck / 2) : done;
    played.last = begin + TimeSpan::FromMinutes(done);
  }
  return played;
}

// In even steps from one line to the next, and after the last one as between the last two.
double Neighbours::ReachedAfter(double minutes, Board board) const {
  const auto column = static_cast<size_t>(board);
  if (pace_.size() < 2) return 0;
  auto to = std::ranges::find_if(pace_, [minutes](const auto& row) { return row[0] >= minutes; });
  to = std::clamp(to, pace_.begin() + 1, pace_.end() - 1);
  const auto& from = *(to - 1);
  const double way = (*to)[0] - from[0];
  const double part = way > 0 ? (minutes - from[0]) / way : 1;
  return from[column] + part * ((*to)[column] - from[column]);
}

std::vector<Neighbours::Score> Neighbours::ScoresOf(Board board, DateTime since, DateTime now) const {
  std::vector<Score> scores;
  for (const Person& person : people_) {
    const Played played = PlayedBy(person, board, since, now);
    const double ahead = board == Board::Stores ? person.ahead : 0;
    const double reached = std::clamp(ReachedAfter(played.minutes + ahead, board), 0.0, 2147483647.0);
    if (reached < 1) continue;
    scores.push_back({.name = person.name,
                      .hat = person.hat,
                      .outfit = person.outfit,
                      .score = static_cast<int64_t>(reached),
                      .date = played.last});
  }
  return scores;
}

}  // namespace platform
