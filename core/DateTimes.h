#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"

namespace core {

// Dates as the texts and numbers that servers, tables and preferences hold.
class DateTimes {
 public:
  using DateTime = engine::DateTime;
  using TimeSpan = engine::TimeSpan;

  static constexpr DateTime Epoch = DateTime::UnixEpoch();
  static constexpr DateTime SpreadsheetEpoch = Epoch - TimeSpan(25'569 * TimeSpan::kPerDay);

  // Midnight in UTC.
  static DateTime Today();
  static DateTime Tomorrow() { return Today() + TimeSpan(TimeSpan::kPerDay); }
  static DateTime Yesterday() { return Today() - TimeSpan(TimeSpan::kPerDay); }
  static bool IsToday(int64_t ticks) {
    return ticks / TimeSpan::kPerDay == Today().Ticks() / TimeSpan::kPerDay;
  }

  static bool Approximately(DateTime a, DateTime b, TimeSpan epsilon);
  // Within the time that the last frame took.
  static bool Approximately(DateTime a, DateTime b);

  // "2024-01-02T03:04:05.0000000Z"
  static std::string ToISO8601(DateTime date) { return date.Format(DateTime::kIso8601); }
  // "Tue, 02 Jan 2024 03:04:05 GMT". Takes the date as it stands, so it has to be one in UTC.
  static std::string ToRFC1123(DateTime date) { return date.Format(DateTime::kRfc1123); }
  // Exactly these forms; raise an engine::FormatError for any other.
  static DateTime FromISO8601(std::string_view text);
  static DateTime FromRFC1123(std::string_view text);

  // Since 1970, and 0 for the date that nobody has set.
  static int64_t ToUnixTicks(DateTime date) { return SinceEpoch(date).Ticks(); }
  static double ToUnixMillis(DateTime date) { return SinceEpoch(date).TotalMilliseconds(); }
  static double ToUnixSeconds(DateTime date) { return SinceEpoch(date).TotalSeconds(); }
  static double ToUnixDays(DateTime date) { return SinceEpoch(date).TotalDays(); }
  // 0 also for whatever spreadsheets can't show.
  static double ToSpreadsheetDays(DateTime date);

  static DateTime FromUnixTicks(int64_t ticks) { return Epoch + TimeSpan(ticks); }
  // To the nearest millisecond, halves away from 1970.
  static DateTime FromUnixMillis(double millis);
  static DateTime FromUnixSeconds(double seconds) { return FromUnixMillis(seconds * 1000); }
  static DateTime FromUnixDays(double days) { return FromUnixMillis(days * 86'400'000); }

  static double NowUnixMillis();
  static double NowUnixSeconds();
  static double NowUnixDays();
  static double NowSpreadsheetDays();

  // Dates in the preferences stand as 16 hexadecimal digits.
  static void SetPlayerPref(DateTime date, std::string_view key);
  static std::optional<DateTime> TryGetPlayerPref(std::string_view key);
  static DateTime GetPlayerPref(std::string_view key) { return TryGetPlayerPref(key).value_or(DateTime()); }

 private:
  static TimeSpan SinceEpoch(DateTime date);
};

}  // namespace core
