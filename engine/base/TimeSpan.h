#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A length of time in steps of 100 ns. Sums stop at the least and the greatest one.
class TimeSpan {
 public:
  static constexpr int64_t kPerMillisecond = 10'000;
  static constexpr int64_t kPerSecond = 1000 * kPerMillisecond;
  static constexpr int64_t kPerMinute = 60 * kPerSecond;
  static constexpr int64_t kPerHour = 60 * kPerMinute;
  static constexpr int64_t kPerDay = 24 * kPerHour;

  constexpr TimeSpan() = default;
  constexpr explicit TimeSpan(int64_t ticks) : ticks_(ticks) {}
  static constexpr TimeSpan Min() { return TimeSpan(INT64_MIN); }
  static constexpr TimeSpan Max() { return TimeSpan(INT64_MAX); }

  // Rounded to the nearest step; a number that is none counts as zero.
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

  constexpr int64_t Ticks() const { return ticks_; }

  // The parts that a clock would show; all of them negative in a negative span.
  constexpr int Days() const { return static_cast<int>(ticks_ / kPerDay); }
  constexpr int Hours() const { return static_cast<int>(ticks_ / kPerHour % 24); }
  constexpr int Minutes() const { return static_cast<int>(ticks_ / kPerMinute % 60); }
  constexpr int Seconds() const { return static_cast<int>(ticks_ / kPerSecond % 60); }
  constexpr int Milliseconds() const { return static_cast<int>(ticks_ / kPerMillisecond % 1000); }

  constexpr double TotalDays() const { return static_cast<double>(ticks_) / kPerDay; }
  constexpr double TotalHours() const { return static_cast<double>(ticks_) / kPerHour; }
  constexpr double TotalMinutes() const { return static_cast<double>(ticks_) / kPerMinute; }
  constexpr double TotalSeconds() const { return static_cast<double>(ticks_) / kPerSecond; }
  constexpr double TotalMilliseconds() const { return static_cast<double>(ticks_) / kPerMillisecond; }

  // Letters d h m s f, as often as there shall be digits; anything else stands after "\\" or in quotes:
  // "hh\\:mm\\:ss". The sign is left out. Without a pattern: "-1.02:03:04.5000000", days and fraction only
  // when there are any.
  std::string Format(std::string_view pattern = {}) const;

  constexpr auto operator<=>(const TimeSpan&) const = default;

  friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) {
    int64_t sum = 0;
    if (__builtin_add_overflow(a.ticks_, b.ticks_, &sum)) return b.ticks_ > 0 ? Max() : Min();
    return TimeSpan(sum);
  }
  friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) {
    int64_t difference = 0;
    if (__builtin_sub_overflow(a.ticks_, b.ticks_, &difference)) return b.ticks_ < 0 ? Max() : Min();
    return TimeSpan(difference);
  }
  constexpr TimeSpan operator-() const { return TimeSpan() - *this; }
  constexpr TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
  constexpr TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }

 private:
  int64_t ticks_ = 0;
};

}  // namespace engine
