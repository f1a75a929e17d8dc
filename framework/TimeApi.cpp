/*
 * Converts between timestamps, dates and written dates. Timestamps count seconds or milliseconds
 * from the Unix epoch and are turned into the ticks of a TimeSpan and back.
 */
#include "framework/TimeApi.h"

#include "engine/base/Clock.h"
#include "framework/StringApi.h"

namespace framework {
namespace {

using engine::DateTime;
using engine::TimeSpan;

int64_t StepsPerUnit(bool isInMilliseconds) {
  return isInMilliseconds ? TimeSpan::kPerMillisecond : TimeSpan::kPerSecond;
}

}  // namespace

DateTime TimeApi::UnixTimeStampToDateTime(int64_t value, bool localize, bool isInMilliseconds) {
  const DateTime date = DateTime::UnixEpoch() + TimeSpan(value * StepsPerUnit(isInMilliseconds));
  return localize ? date.ToLocal() : date;
}

int64_t TimeApi::GetCurrentUnixTimeStamp(bool isInMilliseconds) {
  return DateTimeToUnixTimeStamp(engine::Clock::UtcNow(), isInMilliseconds);
}

int64_t TimeApi::DateTimeToUnixTimeStamp(DateTime value, bool isInMilliseconds) {
  // Goes by UTC, so a local date gives the timestamp of the same moment. Fractions are cut off
  // toward zero: 1.9 seconds give 1, and -1.9 give -1.
  return (value.ToUtc() - DateTime::UnixEpoch()).Ticks() / StepsPerUnit(isInMilliseconds);
}

// Takes "2024-01-05", "2024-01-05 13:30" or "2024-01-05 13:30:15" as UTC. A wrong number of parts
// gives DateTime::Min(), while parts that are no numbers or make no date raise, so callers have
// both to expect.
DateTime TimeApi::ParseDateTime(std::string_view dateTimeString) {
  const auto pieces = engine::Split(dateTimeString, ' ');
  if (dateTimeString.empty() || pieces.size() > 2) return DateTime::Min();
  const auto date = StringApi::SplitToList<int>(pieces[0], '-');
  const auto time = pieces.size() == 2 ? StringApi::SplitToList<int>(pieces[1], ':') : std::vector{0, 0};
  if (date.size() != 3 || time.size() < 2) return DateTime::Min();
  const auto parsed = DateTime::FromParts({.year = date[0],
                                           .month = date[1],
                                           .day = date[2],
                                           .hour = time[0],
                                           .minute = time[1],
                                           .second = time.size() == 3 ? time[2] : 0},
                                          DateTime::Zone::Utc);
  if (!parsed) throw engine::FormatError("there is no such date: " + std::string(dateTimeString));
  return *parsed;
}

}  // namespace framework
