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

  static const TimeInterval Zero, One, MinValue, MaxValue;
  static const TimeInterval Epsilon;  // a tenth of a millisecond
  static const TimeInterval Frame;
  static const TimeInterval Micro, Milli, Second, Minute, Hour, Day, Week;
  static const TimeInterval Epoch;  // 1970 as a moment, see Now()

  constexpr TimeInterval() = default;
  // No real numbers here: they would be seconds to some, and ticks to others.
  template <std::integral Count>
  constexpr explicit TimeInterval(Count ticks, bool areFrames = false)
      : ticks_(static_cast<int64_t>(ticks)), areFrames_(areFrames) {}
  constexpr explicit TimeInterval(engine::TimeSpan span) : ticks_(span.Ticks()) {}
  // A moment, as the time in UTC since the beginning of the calendar.
  explicit TimeInterval(engine::DateTime date) : ticks_(date.ToUtc().Ticks()) {}

  static TimeInterval Now();
  static TimeInterval SinceMidnight(bool local = false);
  static TimeInterval UntilMidnight(bool local = false);
  // Since the start of the program; zero while nothing plays.
  static TimeInterval ThisSession();
  static TimeInterval NowFrames();
  // What the last frame took.
  static TimeInterval LastFrame();
  static double TicksLastFrame();
  // What one takes just now, without the odd slow one.
  static double SmoothTicksLastFrame();

  static constexpr TimeInterval OfTicks(int64_t ticks) { return TimeInterval(ticks); }
  static TimeInterval OfMicros(double micros) { return OfSeconds(micros / 1'000'000); }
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
  // Whole ones only.
  int Frames() const { return static_cast<int>(WholeFrames()); }
  double Micros() const { return ToUnits(Units::Microseconds); }
  double Millis() const { return ToUnits(Units::Milliseconds); }
  double Seconds() const { return ToUnits(Units::Seconds); }
  double Minutes() const { return ToUnits(Units::Minutes); }
  double Hours() const { return ToUnits(Units::Hours); }
  double Days() const { return ToUnits(Units::Days); }
  double ToUnits(Units units) const;
  explicit operator engine::TimeSpan() const { return engine::TimeSpan(WithSystemTicks().ticks_); }

  // Of a moment. Milliseconds since 1970; what is too short for a moment after that is taken as it is.
  int64_t ToUnixTime() const;
  engine::DateTime ToDateTime(engine::DateTime::Zone kind = engine::DateTime::Zone::Utc) const {
    return engine::DateTime(WithSystemTicks().ticks_, kind);
  }

  // To a multiple of the step: from its half on to the next one; a negative interval always toward zero.
  TimeInterval RoundToInterval(TimeInterval step) const;
  // These compare the bare counts.
  constexpr TimeInterval AtLeast(TimeInterval least) const { return ticks_ < least.ticks_ ? least : *this; }
  constexpr TimeInterval AtMost(TimeInterval most) const { return ticks_ > most.ticks_ ? most : *this; }
  constexpr TimeInterval Clamped(TimeInterval min, TimeInterval max) const {
    return ticks_ < min.ticks_ ? min : AtMost(max);
  }

  // Adds or takes off so many frames, or the time that they take: for one it is that of the last one.
  void IncrementFrame(int count = 1);
  void DecrementFrame(int count = 1) { IncrementFrame(-count); }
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

  int GetHashCode() const;
  // Intervals of the two kinds are ordered by time, but never equal.
  constexpr bool operator==(const TimeInterval&) const = default;
  friend std::weak_ordering operator<=>(TimeInterval a, TimeInterval b);

  friend TimeInterval operator+(TimeInterval a, TimeInterval b);
  friend TimeInterval operator-(TimeInterval a, TimeInterval b) { return a + -b; }
  TimeInterval operator-() const;
  // Both cut off toward zero. By 0 gives the longest interval.
  TimeInterval operator*(double factor) const;
  TimeInterval operator/(double divisor) const;
  friend TimeInterval operator*(double factor, TimeInterval interval) { return interval * factor; }
  // How often the other one goes into it, by the bare counts; 0 for nothing.
  double operator/(TimeInterval other) const {
    return other.ticks_ == 0 ? 0 : static_cast<double>(ticks_) / static_cast<double>(other.ticks_);
  }
  friend engine::DateTime operator+(engine::DateTime date, TimeInterval interval) {
    return date + engine::TimeSpan(interval);
  }
  friend engine::DateTime operator-(engine::DateTime date, TimeInterval interval) {
    return date - engine::TimeSpan(interval);
  }

 private:
  static Units DetectUnits(int64_t ticks);
  int64_t WholeFrames() const;

  int64_t ticks_ = 0;
  bool areFrames_ = false;
};

inline constexpr TimeInterval TimeInterval::Zero(0);
inline constexpr TimeInterval TimeInterval::One(1);
inline constexpr TimeInterval TimeInterval::MinValue(INT64_MIN);
inline constexpr TimeInterval TimeInterval::MaxValue(INT64_MAX);
inline constexpr TimeInterval TimeInterval::Epsilon(1000);
inline constexpr TimeInterval TimeInterval::Frame(1, true);
inline constexpr TimeInterval TimeInterval::Micro(engine::TimeSpan::kPerMillisecond / 1000);
inline constexpr TimeInterval TimeInterval::Milli(engine::TimeSpan::kPerMillisecond);
inline constexpr TimeInterval TimeInterval::Second(engine::TimeSpan::kPerSecond);
inline constexpr TimeInterval TimeInterval::Minute(engine::TimeSpan::kPerMinute);
inline constexpr TimeInterval TimeInterval::Hour(engine::TimeSpan::kPerHour);
inline constexpr TimeInterval TimeInterval::Day(engine::TimeSpan::kPerDay);
inline constexpr TimeInterval TimeInterval::Week(7 * engine::TimeSpan::kPerDay);
inline constexpr TimeInterval TimeInterval::Epoch(engine::DateTime::UnixEpoch().Ticks());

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
