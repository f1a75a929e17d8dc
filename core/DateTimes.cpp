/*
 * Turns dates into the numbers and texts of other systems and back. Conversions to numbers go
 * through UTC and subtract an epoch, and those from seconds and days end in FromUnixMillis, which
 * does the rounding and limiting. The current time comes from engine::Clock, so a test can replace
 * it.
 */
#include "core/DateTimes.h"

#include <cmath>

#include "core/Parsing.h"
#include "core/TimeInterval.h"
#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/base/Preferences.h"
#include "engine/base/Text.h"

namespace core {

engine::DateTime DateTimes::Today() {
  return engine::Clock::UtcNow().Date();
}

bool DateTimes::Approximately(DateTime a, DateTime b, TimeSpan epsilon) {
  // Both sides are made absolute, so the order of the dates and the sign of epsilon don't matter:
  // -5 allows as much as 5.
  return std::max(a - b, b - a) <= std::max(epsilon, -epsilon);
}

bool DateTimes::Approximately(DateTime a, DateTime b) {
  return Approximately(a, b, TimeSpan(TimeInterval::LastFrame()));
}

engine::DateTime DateTimes::FromISO8601(std::string_view text) {
  if (const auto date = DateTime::Parse(text, DateTime::kIso8601)) return *date;
  throw engine::FormatError("\"" + std::string(text) + "\" is no date of ISO 8601");
}

engine::DateTime DateTimes::FromRFC1123(std::string_view text) {
  // The form is always in GMT, so the date is marked as UTC with its clock time unchanged.
  if (const auto date = DateTime::Parse(text, DateTime::kRfc1123)) return date->WithZone(DateTime::Zone::Utc);
  throw engine::FormatError("\"" + std::string(text) + "\" is no date of RFC 1123");
}

engine::TimeSpan DateTimes::SinceEpoch(DateTime date) {
  // An unset date would otherwise come out as a huge negative span.
  return date == DateTime() ? TimeSpan() : date.ToUtc() - Epoch;
}

double DateTimes::ToSpreadsheetDays(DateTime date) {
  return date < SpreadsheetEpoch ? 0 : (date.ToUtc() - SpreadsheetEpoch).TotalDays();
}

engine::DateTime DateTimes::FromUnixMillis(double millis) {
  // Has to come first: std::clamp lets NaN through, and casting that to an integer is undefined.
  if (std::isnan(millis)) return Epoch;
  constexpr double kMost = INT64_MAX / TimeSpan::kPerMillisecond;
  // Limited before the cast, so that neither the cast nor the multiplication below can overflow.
  const auto whole = static_cast<int64_t>(std::clamp(std::round(millis), -kMost, kMost));
  return Epoch + TimeSpan(whole * TimeSpan::kPerMillisecond);
}

double DateTimes::NowUnixMillis() {
  return ToUnixMillis(engine::Clock::UtcNow());
}
double DateTimes::NowUnixSeconds() {
  return ToUnixSeconds(engine::Clock::UtcNow());
}
double DateTimes::NowUnixDays() {
  return ToUnixDays(engine::Clock::UtcNow());
}
double DateTimes::NowSpreadsheetDays() {
  return ToSpreadsheetDays(engine::Clock::UtcNow());
}

void DateTimes::SetPlayerPref(DateTime date, std::string_view key) {
  // The packed value holds the zone as well, which the ticks alone would lose.
  engine::Preferences::SetText(key, engine::ToText(date.Pack(), "X16"));
}

std::optional<engine::DateTime> DateTimes::TryGetPlayerPref(std::string_view key) {
  // None both for a text that is no hexadecimal number and for a number that Unpack refuses.
  const auto packed = Parsing::TryParseHex<int64_t>(engine::Preferences::GetText(key));
  return packed ? DateTime::Unpack(*packed) : std::nullopt;
}

}  // namespace core
