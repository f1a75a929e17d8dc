#pragma once

#include <algorithm>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/TimeSpan.h"

namespace engine {

// A date and time in steps of 100 ns since the beginning of year 1, as saved data holds it. It always lies
// in the years 1 to 9999: whatever would lead outside stops at the least or the greatest date.
class DateTime {
 public:
  enum class Zone : uint8_t { Unspecified = 0, Utc = 1, Local = 2 };

  struct Parts {
    int year = 1;
    int month = 1;
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;
    int fraction = 0;  // of the second, in steps of 100 ns
  };

  static constexpr int64_t kMaxTicks = 3155378975999999999;

  // Patterns that others read too.
  static constexpr std::string_view kIso8601 = "yyyy-MM-dd'T'HH:mm:ss.fffffffK";
  static constexpr std::string_view kRfc1123 = "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
  static constexpr std::string_view kGeneral = "MM/dd/yyyy HH:mm:ss";

  constexpr DateTime() = default;
  constexpr explicit DateTime(int64_t ticks, Zone zone = Zone::Unspecified)
      : ticks_(std::clamp<int64_t>(ticks, 0, kMaxTicks)), zone_(zone) {}

  static constexpr DateTime Min() { return DateTime(); }
  static constexpr DateTime Max() { return DateTime(kMaxTicks); }
  static constexpr DateTime UnixEpoch() { return DateTime(621355968000000000, Zone::Utc); }

  // None when the calendar has no such date, or the day no such time.
  static std::optional<DateTime> FromParts(const Parts& parts, Zone zone = Zone::Unspecified);
  static DateTime FromUnixSeconds(double seconds) { return UnixEpoch() + TimeSpan::FromSeconds(seconds); }

  constexpr int64_t Ticks() const { return ticks_; }
  constexpr Zone GetZone() const { return zone_; }
  Parts GetParts() const;
  int Year() const { return GetParts().year; }

  // Midnight of the same day.
  constexpr DateTime Date() const { return DateTime(ticks_ - ticks_ % TimeSpan::kPerDay, zone_); }
  constexpr TimeSpan TimeOfDay() const { return TimeSpan(ticks_ % TimeSpan::kPerDay); }
  // Sunday is 0.
  constexpr int DayOfWeek() const { return static_cast<int>((ticks_ / TimeSpan::kPerDay + 1) % 7); }

  // A date without a zone counts as local when it is turned into UTC, and as UTC when it is made local.
  DateTime ToUtc() const;
  DateTime ToLocal() const;
  constexpr DateTime WithZone(Zone zone) const { return DateTime(ticks_, zone); }
  // Whole seconds since 1970, cut off toward it.
  int64_t UnixSeconds() const { return (ToUtc() - UnixEpoch()).Ticks() / TimeSpan::kPerSecond; }

  // The form in which dates are stored as one number: two bits of zone above 62 bits of ticks, which for a
  // local date are those of the same moment in UTC. None when the number is no date.
  int64_t Pack() const;
  static std::optional<DateTime> Unpack(int64_t packed);

  // Letters as often as there shall be digits: y M d H h m s f; "ddd" and "MMM" are short English names,
  // "dddd" and "MMMM" long ones; "tt" AM or PM; "K" the zone. Letters that stand for themselves follow "\\"
  // or lie in quotes.
  std::string Format(std::string_view pattern = kGeneral) const;

  // Reads ISO 8601 in its usual forms ("2024-05-01", "2024-05-01T12:30:00.5+02:00"), the same with "/" and
  // a blank, month first when the year comes last, and RFC 1123. A "Z" makes the date a UTC one, an offset
  // a local one.
  static std::optional<DateTime> Parse(std::string_view text);
  // Reads exactly the form that the pattern writes.
  static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);

  // Dates compare by their ticks alone.
  constexpr auto operator<=>(const DateTime& other) const { return ticks_ <=> other.ticks_; }
  constexpr bool operator==(const DateTime& other) const { return ticks_ == other.ticks_; }

  friend constexpr DateTime operator+(DateTime date, TimeSpan span) {
    return DateTime((TimeSpan(date.ticks_) + span).Ticks(), date.zone_);
  }
  friend constexpr DateTime operator-(DateTime date, TimeSpan span) {
    return DateTime((TimeSpan(date.ticks_) - span).Ticks(), date.zone_);
  }
  friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a.ticks_ - b.ticks_); }
  constexpr DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  constexpr DateTime& operator-=(TimeSpan span) { return *this = *this - span; }

 private:
  int64_t ticks_ = 0;
  Zone zone_ = Zone::Unspecified;
};

}  // namespace engine
