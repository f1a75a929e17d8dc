/*
 * Turns a calendar planned for one year into one for three: the year before today's, today's and
 * the next. RepeatEveryYear copies each event once a year, moves its dates, and gives the copy a
 * key and a stage number of its own. Numbers it can't read raise an error, while a calendar that
 * is no CSV comes back unchanged.
 */
#include "platform/backend/EventCalendar.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Csv.h"
#include "engine/base/Number.h"

namespace platform {
namespace {

constexpr int kFirstYear = 2024;
// The stage numbers of a plan must lie less than this far apart, or editions of different years
// would share one.
constexpr int kStagesAYear = 100;

std::string WriteRecord(const std::vector<std::string>& fields) {
  std::string line;
  // Every field is quoted, so that one with a comma, such as "500,300", stays whole.
  for (const std::string& field : fields) line += (line.empty() ? "\"" : ",\"") + field + "\"";
  return line + "\n";
}

int ReadNumber(std::string_view text) {
  const auto number = engine::ParseNumber<int>(std::string(text));
  if (!number) throw std::runtime_error("the calendar of events: \"" + std::string(text) + "\" is no number");
  return *number;
}

// Dates begin with their year.
std::string MoveDate(const std::string& date, int years) {
  const size_t end = date.find('-');
  return std::to_string(ReadNumber(std::string_view(date).substr(0, end)) + years) + date.substr(end);
}

}  // namespace

std::string RepeatEveryYear(std::string_view calendar, engine::DateTime today) {
  const auto records = engine::ReadCsv(calendar);
  if (!records || records->empty()) return std::string(calendar);
  const auto& columns = records->front().fields;
  const auto place = [&](std::string_view column) {
    // A missing column gives a place past the end, and at() then throws.
    return static_cast<size_t>(std::ranges::find(columns, column) - columns.begin());
  };
  std::string repeated = WriteRecord(columns);
  for (int year = today.Year() - 1; year <= today.Year() + 1; ++year) {
    for (size_t i = 1; i < records->size(); ++i) {
      std::vector<std::string> event = (*records)[i].fields;
      // Counted from the start and used for both dates, so an event over New Year keeps its
      // length: 2024-12-20 to 2025-01-04 becomes 2026-12-20 to 2027-01-04 in 2026.
      const int years = year - ReadNumber(event.at(place("start_date")).substr(0, 4));
      event[0].append(1, '_').append(std::to_string(year));
      for (const auto column : {"start_date", "end_date"}) {
        event.at(place(column)) = MoveDate(event.at(place(column)), years);
      }
      std::string& stage = event.at(place("stage_num"));
      // Stage 1000 becomes 1200 in 2026, two years after the first.
      stage = std::to_string(ReadNumber(stage) + (year - kFirstYear) * kStagesAYear);
      repeated += WriteRecord(event);
    }
  }
  return repeated;
}

}  // namespace platform
