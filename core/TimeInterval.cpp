/*
 * Calculates with, prints and reads spans of time that are a 64-bit count of either ticks or
 * frames. The flag areFrames_ says which, and where two kinds meet, both are brought to ticks by
 * the smoothed length of a frame, so such results vary with the frame rate. Counts that pass
 * through floating point are cut to the range of the integer. Text is split by Read and put
 * together by Of, and the text and JSON forms at the end build on that.
 */
#include "core/TimeInterval.h"

#include "core/ActiveScene.h"
#include "core/Hashing.h"
#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/scene/FrameTask.h"

namespace core {
namespace {

using engine::TimeSpan;
using Units = TimeInterval::Units;

struct Unit {
  std::string_view symbol;
  int64_t ticks;
};
// Indexed by Units, so the order must be that of the enum. A frame has no fixed length; its 0 must
// never become a divisor.
constexpr Unit kUnits[] = {
    {"f", 0},
    {"t", 1},
    {"μs", TimeSpan::kPerMillisecond / 1000},
    {"ms", TimeSpan::kPerMillisecond},
    {"s", TimeSpan::kPerSecond},
    {"m", TimeSpan::kPerMinute},
    {"h", TimeSpan::kPerHour},
    {"d", TimeSpan::kPerDay},
    {"w", 7 * TimeSpan::kPerDay},
};

// `measured` says how many seconds a frame takes, which means nothing while nothing plays.
double TicksPerFrame(double measured) {
  constexpr double kFrameWithoutPlay = 1.0 / 60;
  return (ActiveScene::IsPlaying() ? measured : kFrameWithoutPlay) * TimeSpan::kPerSecond;
}
// What is too great for a count is the greatest one, and what is no number is none.
int64_t Cut(double count) {
  // 2^63 is the first double too great for the type, and casting it would be undefined. NaN fails
  // each comparison and ends as 0.
  if (std::abs(count) < 0x1p63) return static_cast<int64_t>(count);
  return count > 0 ? INT64_MAX : count < 0 ? INT64_MIN : 0;
}
// Cut alone drops the fraction: 2.7 gives 2 there and 3 here.
int64_t Rounded(double count) {
  return Cut(std::round(count));
}

std::optional<Units> UnitOf(std::string_view text) {
  // Has to come before the switch, where "ms" would pass for minutes.
  if (text.starts_with("ms")) return Units::Milliseconds;
  // Two different characters that look alike: the Greek letter and the micro sign.
  if (text.starts_with("μ") || text.starts_with("µ")) return Units::Microseconds;
  // Only the first letter counts, so "sec" and "hours" work too. No unit at all means frames: "5"
  // is five frames.
  switch (text.empty() ? 'f' : text[0]) {
    case 'f': return Units::Frames;
    case 't': return Units::Ticks;
    case 'u': return Units::Microseconds;
    case 's': return Units::Seconds;
    case 'm': return Units::Minutes;
    case 'h': return Units::Hours;
    case 'd': return Units::Days;
    case 'w': return Units::Weeks;
    default: return std::nullopt;
  }
}

TimeInterval Of(double count, Units units) {
  // Frames and ticks are counts already; the other units go through seconds.
  if (units == Units::Frames) return TimeInterval::OfFrames(count);
  if (units == Units::Ticks) return TimeInterval(Cut(count));
  return TimeInterval::OfSeconds(count * static_cast<double>(kUnits[static_cast<int>(units)].ticks) /
                                 TimeSpan::kPerSecond);
}

struct Written {
  std::optional<double> count;
  std::optional<Units> units;
};

// The number ends with its last digit or point.
Written Read(std::string_view text) {
  // Without a digit or point, npos + 1 wraps to 0, and the whole text is taken as the unit. "1.5
  // ms" splits into "1.5" and "ms".
  const size_t end = text.find_last_of("./0123456789") + 1;
  return {engine::ParseNumber<double>(text.substr(0, end)), UnitOf(engine::Trim(text.substr(end)))};
}

}  // namespace

double TimeInterval::TicksLastFrame() {
  return TicksPerFrame(engine::Time::RealDelta());
}
double TimeInterval::SmoothTicksLastFrame() {
  return TicksPerFrame(engine::Time::SmoothDelta());
}
TimeInterval TimeInterval::LastFrame() {
  return TimeInterval(Rounded(TicksLastFrame()));
}
TimeInterval TimeInterval::ThisSession() {
  return ActiveScene::IsPlaying() ? TimeInterval(engine::Clock::RealTime()) : Zero;
}
TimeInterval TimeInterval::NowFrames() {
  return TimeInterval(engine::Time::Frame(), true);
}
TimeInterval TimeInterval::Now() {
  return TimeInterval(engine::Clock::UtcNow());
}
TimeInterval TimeInterval::SinceMidnight(bool local) {
  const engine::DateTime now = local ? engine::Clock::LocalNow() : engine::Clock::UtcNow();
  // Both come from the same reading of the clock, so midnight can't fall between them.
  return TimeInterval(now - now.Date());
}
TimeInterval TimeInterval::UntilMidnight(bool local) {
  return Day - SinceMidnight(local);
}

TimeInterval TimeInterval::OfFrames(double frames) {
  constexpr double kEpsilon = 1e-6;
  const double whole = std::round(frames);
  // Near enough to a whole number it stays in frames, so 2.0000001 is 2 frames. The count can't
  // hold 2.5 frames, which become ticks at the present smoothed rate.
  if (std::abs(frames - whole) < kEpsilon) return TimeInterval(Cut(whole), true);
  return TimeInterval(Cut(frames * SmoothTicksLastFrame()));
}

TimeInterval TimeInterval::WithSystemTicks() const {
  return areFrames_ ? TimeInterval(Rounded(static_cast<double>(ticks_) * SmoothTicksLastFrame())) : *this;
}

TimeInterval TimeInterval::WithFrameTicks() const {
  if (areFrames_) return *this;
  // Rounds to the nearest frame, where WholeFrames drops the fraction: 1.9 frames give 2 here and
  // 1 there.
  return TimeInterval(Rounded(static_cast<double>(ticks_) / SmoothTicksLastFrame()), true);
}

int64_t TimeInterval::WholeFrames() const {
  return areFrames_ ? ticks_ : Cut(static_cast<double>(ticks_) / SmoothTicksLastFrame());
}

double TimeInterval::ToUnits(Units units) const {
  // Must leave before the division, since the entry for frames is 0.
  if (units == Units::Frames) return static_cast<double>(WholeFrames());
  return static_cast<double>(WithSystemTicks().ticks_) /
         static_cast<double>(kUnits[static_cast<int>(units)].ticks);
}

TimeInterval TimeInterval::RoundToInterval(TimeInterval step) const {
  // The step takes on the kind of this interval, and the result keeps that kind.
  const TimeInterval unit = areFrames_ ? step.WithFrameTicks() : step.WithSystemTicks();
  if (unit.ticks_ == 0) return TimeInterval(0, areFrames_);
  // The greater of the step and its negative, so the sign of the step doesn't matter.
  const TimeInterval size = unit.AtLeast(-unit);
  const int64_t rest = ticks_ % size.ticks_;
  const TimeInterval below(ticks_ - rest, areFrames_);
  // With a step of 10, 14 goes to 10 and 17 to 20. A step of 1 has the half 0, so without `rest >
  // 0` each exact multiple would move up by one.
  return rest > 0 && rest >= size.ticks_ / 2 ? below + size : below;
}

void TimeInterval::IncrementFrame(int count) {
  // A single frame is taken as it was measured, several by the smoothed length. An interval in
  // frames just adds the count.
  const double ticks = std::abs(count) == 1 ? TicksLastFrame() : SmoothTicksLastFrame();
  ticks_ += areFrames_ ? count : Cut(ticks * count);
}

int64_t TimeInterval::ToUnixTime() const {
  // From Epoch on, the value is a point in time and counts from there; a smaller one is taken as a
  // span and gives its own milliseconds.
  return Rounded((*this >= Epoch ? *this - Epoch : *this).Millis());
}

engine::Wait TimeInterval::Yield(bool scaledTime) const {
  // Counts of 0, 1 and below wait for the next frame, whether they are ticks or frames.
  // `scaledTime` has no effect on frames.
  if (ticks_ < 2) return engine::NextFrame();
  if (areFrames_) return engine::Frames(ticks_);
  return scaledTime ? engine::Seconds(Seconds()) : engine::RealSeconds(Seconds());
}

// The least count of all has no positive one to compare with, and is shown as it is.
TimeInterval::Units TimeInterval::DetectUnits(int64_t ticks) {
  // The first limit above the count wins, so they have to ascend. 499 ms stay milliseconds, 500 ms
  // are shown in seconds, and from three days on it is days; weeks are never picked.
  constexpr std::pair<Units, int64_t> kBelow[] = {
      {Units::Ticks, 30},
      {Units::Microseconds, TimeSpan::kPerMillisecond},
      {Units::Milliseconds, TimeSpan::kPerSecond / 2},
      {Units::Seconds, 5 * TimeSpan::kPerMinute},
      {Units::Minutes, 4 * TimeSpan::kPerHour},
      {Units::Hours, 3 * TimeSpan::kPerDay},
  };
  if (ticks == INT64_MIN) return Units::Ticks;
  for (const auto& [units, limit] : kBelow) {
    if (std::abs(ticks) < limit) return units;
  }
  return Units::Days;
}

std::string TimeInterval::ToString() const {
  return ToString(areFrames_ ? Units::Frames : DetectUnits(ticks_));
}

std::string TimeInterval::ToString(Units units, std::string_view decimalFmt) const {
  std::string text;
  switch (units) {
    // Frames and ticks are written as integers and ignore `decimalFmt`; a double would lose digits
    // beyond 2^53.
    case Units::Frames: text = engine::ToText(WholeFrames()); break;
    case Units::Ticks: text = engine::ToText(WithSystemTicks().ticks_); break;
    default: text = engine::ToText(ToUnits(units), decimalFmt);
  }
  return text.append(kUnits[static_cast<int>(units)].symbol);
}

TimeInterval TimeInterval::SmolParse(std::string_view text) {
  if (text.empty()) return Zero;
  const Written written = Read(text);
  // Lenient where TryParse refuses: a missing number is 0, and an unknown unit means ticks, so "12
  // x" is 12 ticks.
  return Of(written.count.value_or(0), written.units.value_or(Units::Ticks));
}

std::optional<TimeInterval> TimeInterval::TryParse(std::string_view text) {
  const Written written = Read(text);
  return written.count && written.units ? std::optional(Of(*written.count, *written.units)) : std::nullopt;
}

int TimeInterval::GetHashCode() const {
  const auto low = static_cast<int32_t>(ticks_);
  // Both halves of the count go in, so long spans that differ only in the upper 32 bits are told
  // apart.
  return static_cast<int>(Hashing::MixHashes(int{areFrames_}, low, static_cast<int32_t>(ticks_ >> 32)));
}

std::weak_ordering operator<=>(TimeInterval a, TimeInterval b) {
  if (a.areFrames_ == b.areFrames_) return a.ticks_ <=> b.ticks_;
  // Depends on the current frame length, so the order of a mixed pair can change while the game
  // runs.
  return a.WithSystemTicks().ticks_ <=> b.WithSystemTicks().ticks_;
}

TimeInterval operator+(TimeInterval a, TimeInterval b) {
  // Calls itself once more at most, as both are in ticks by then.
  if (a.areFrames_ != b.areFrames_) return a.WithSystemTicks() + b.WithSystemTicks();
  return TimeInterval((TimeSpan(a.ticks_) + TimeSpan(b.ticks_)).Ticks(), a.areFrames_);
}

TimeInterval TimeInterval::operator*(double factor) const {
  // The fraction is dropped, and a product out of range stops at the limit.
  return TimeInterval(Cut(static_cast<double>(ticks_) * factor), areFrames_);
}

TimeInterval TimeInterval::operator/(double divisor) const {
  // Division by zero gives the greatest interval, whatever the sign of the count.
  return divisor == 0 ? MaxValue : TimeInterval(Cut(static_cast<double>(ticks_) / divisor), areFrames_);
}

TimeInterval TimeInterval::operator-() const {
  return TimeInterval((-TimeSpan(ticks_)).Ticks(), areFrames_);
}

}  // namespace core

namespace engine {

using core::TimeInterval;

std::string TextForm<TimeInterval>::Write(const TimeInterval& interval) {
  using Units = TimeInterval::Units;
  if (interval.TicksAreFrames()) return interval.ToString(Units::Frames);
  const bool isWhole = interval.Ticks() % TimeSpan::kPerSecond == 0;
  // Picks a unit that needs no decimals: 90 seconds become "90s", anything between whole seconds
  // is written in ticks.
  return interval.ToString(isWhole ? Units::Seconds : Units::Ticks, "F0");
}

bool TextForm<TimeInterval>::Read(std::string_view text, TimeInterval& interval) {
  const auto read = TimeInterval::TryParse(text);
  // On failure the interval keeps its old value.
  if (read) interval = *read;
  return read.has_value();
}

Value JsonForm<TimeInterval>::Write(const TimeInterval& interval) {
  if (interval.TicksAreFrames()) return interval.ToString(TimeInterval::Units::Frames);
  // A bare number stands for ticks; frames are written as text, so reading can tell the two apart.
  return interval.Ticks();
}

bool JsonForm<TimeInterval>::Read(const Value& from, TimeInterval& interval) {
  // The type of the value decides: the integer 5 is 5 ticks, while 5.5 is five and a half seconds.
  if (const auto* ticks = from.As<int64_t>()) {
    interval = TimeInterval(*ticks);
  } else if (const auto* text = from.As<std::string>()) {
    // Any text is accepted here, as SmolParse has a result for each.
    interval = TimeInterval::SmolParse(*text);
  } else if (const auto* seconds = from.As<double>()) {
    interval = TimeInterval::OfSeconds(*seconds);
  } else if (!from["Ticks"].IsNone()) {
    const bool* areFrames = from["m_AsFrames"].As<bool>();
    // Without the flag, the interval keeps the kind it had before reading.
    interval = TimeInterval(from["Ticks"].To<int64_t>(), areFrames ? *areFrames : interval.TicksAreFrames());
  } else {
    return false;
  }
  return true;
}

}  // namespace engine
