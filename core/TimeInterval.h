#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "engine/base/Type.h"
#include "engine/base/Value.h"

namespace engine {
class Wait;
}

namespace core {

// A length of time, counted in ticks of 100 ns or in frames.
//
//   TimeInterval::OfSeconds(2.5), TimeInterval::Frame, TimeInterval(5, true)
//   co_await interval.Yield();
class TimeInterval {
 public:
  enum class Units : int32_t {
    Frames,
    Ticks,
    Microseconds,
    Milliseconds,
    Seconds,
    Minutes,
    Hours,
    Days,
    Weeks,
  };

  static const TimeInterval Zero, MinValue, MaxValue;
  static const TimeInterval Frame;
  static const TimeInterval Milli, Second, Minute, Hour, Day, Week;

  constexpr TimeInterval() = default;
  // No real numbers here: they would be seconds to some, and ticks to others.
  template <std::integral Count>
  constexpr explicit TimeInterval(Count ticks, bool areFrames = false)
      : ticks_(static_cast<int64_t>(ticks)), areFrames_(areFrames) {}
  constexpr explicit TimeInterval(engine::TimeSpan span) : ticks_(span.Ticks()) {}

  static TimeInterval OfMillis(double millis) { return OfSeconds(millis / 1000); }
  static TimeInterval OfSeconds(double seconds) {
    return TimeInterval(engine::TimeSpan::FromSeconds(seconds));
  }
  static TimeInterval OfMinutes(double minutes) { return OfSeconds(minutes * 60); }
  static TimeInterval OfHours(double hours) { return OfSeconds(hours * 3600); }
  static TimeInterval OfDays(double days) { return OfSeconds(days * 86400); }
  // Parts of a frame are counted in ticks.
  static TimeInterval OfFrames(double frames);

  constexpr int64_t Ticks() const { return ticks_; }
  constexpr bool TicksAreFrames() const { return areFrames_; }

  // Frames are turned into time, and back, by what one lasts just now; a sixtieth of a second when nothing
  // plays.
  TimeInterval WithSystemTicks() const;
  TimeInterval WithFrameTicks() const;
  double Seconds() const { return ToUnits(Units::Seconds); }
  double ToUnits(Units units) const;
  explicit operator engine::TimeSpan() const { return engine::TimeSpan(WithSystemTicks().ticks_); }

  // To a multiple of the step: from its half on to the next one; a negative interval always toward zero.
  TimeInterval RoundToInterval(TimeInterval step) const;
  // Compares the bare counts.
  constexpr TimeInterval AtLeast(TimeInterval least) const { return ticks_ < least.ticks_ ? least : *this; }

  // Takes off one frame, or the time that the last one took.
  void DecrementFrame();
  // What a frame task waits for, to pause for that long in real or in scaled game time.
  engine::Wait Yield(bool scaledTime = false) const;

  // "1.5s", "25t", "5f"
  std::string ToString() const;
  std::string ToString(Units units, std::string_view decimalFmt = "F1") const;
  // Reads "10s", "2.5 min", "250ms", "3μs", "1w", "100t", and "5f" or just "5" for frames. What makes no
  // sense counts as 0.
  static TimeInterval SmolParse(std::string_view text);
  // The same, but none for what makes no sense.
  static std::optional<TimeInterval> TryParse(std::string_view text);

  // Intervals of the two kinds are ordered by time, but never equal.
  constexpr bool operator==(const TimeInterval&) const = default;
  friend std::weak_ordering operator<=>(TimeInterval a, TimeInterval b);

  friend TimeInterval operator+(TimeInterval a, TimeInterval b);
  friend TimeInterval operator-(TimeInterval a, TimeInterval b) { return a + -b; }
  TimeInterval operator-() const;
  // Both cut off toward zero. By 0 gives the longest interval.
  TimeInterval operator*(double factor) const;
  TimeInterval operator/(double divisor) const;
  friend engine::DateTime operator+(engine::DateTime date, TimeInterval interval) {
    return date + engine::TimeSpan(interval);
  }
  friend engine::DateTime operator-(engine::DateTime date, TimeInterval interval) {
    return date - engine::TimeSpan(interval);
  }

 private:
  static Units DetectUnits(int64_t ticks);

  int64_t ticks_ = 0;
  bool areFrames_ = false;
};

inline constexpr TimeInterval TimeInterval::Zero(0);
inline constexpr TimeInterval TimeInterval::MinValue(INT64_MIN);
inline constexpr TimeInterval TimeInterval::MaxValue(INT64_MAX);
inline constexpr TimeInterval TimeInterval::Frame(1, true);
inline constexpr TimeInterval TimeInterval::Milli(engine::TimeSpan::kPerMillisecond);
inline constexpr TimeInterval TimeInterval::Second(engine::TimeSpan::kPerSecond);
inline constexpr TimeInterval TimeInterval::Minute(engine::TimeSpan::kPerMinute);
inline constexpr TimeInterval TimeInterval::Hour(engine::TimeSpan::kPerHour);
inline constexpr TimeInterval TimeInterval::Day(engine::TimeSpan::kPerDay);
inline constexpr TimeInterval TimeInterval::Week(7 * engine::TimeSpan::kPerDay);

}  // namespace core

// In content as people write it: "30s".
template <>
struct engine::TextForm<core::TimeInterval> {
  static std::string Write(const core::TimeInterval& interval);
  static bool Read(std::string_view text, core::TimeInterval& interval);
};

// In JSON the ticks as a whole number, or "5f". A number with decimals is read as seconds.
template <>
struct engine::JsonForm<core::TimeInterval> {
  static Value Write(const core::TimeInterval& interval);
  static bool Read(const Value& from, core::TimeInterval& interval);
};
