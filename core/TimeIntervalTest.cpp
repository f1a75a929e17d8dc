/*
 * Pins down how intervals are read, shown, converted, calculated, rounded and stored. Equality
 * covers the kind as well as the count, so comparing two intervals also checks whether frames or
 * ticks came out. Nothing plays here, so a frame stands at a sixtieth of a second, 166,666.67
 * ticks, and the expected numbers follow from that.
 */
#include <gtest/gtest.h>

#include "core/JsonAuthority.h"
#include "core/TimeInterval.h"
#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "engine/scene/FrameTask.h"

namespace core {
namespace {

using Units = TimeInterval::Units;

TEST(TimeIntervalTest, ReadsWhatPeopleWrite) {
  // A bare number means frames, so "7" must not come back as ticks. Parts of a frame can't stay
  // frames: 2.5 / 60 s is 416,666.67 ticks, cut to 416,666.
  const std::pair<const char*, TimeInterval> cases[] = {
      {"10s", TimeInterval::OfSeconds(10)},
      {"2.5 min", TimeInterval(1'500'000'000)},
      {"250ms", TimeInterval(2'500'000)},
      {"3μs", TimeInterval(30)},
      {"2w", TimeInterval::OfDays(14)},
      {"100t", TimeInterval(100)},
      {"-1.5h", TimeInterval::OfMinutes(-90)},
      {"5f", TimeInterval(5, true)},
      {"7", TimeInterval(7, true)},
      {"2.5f", TimeInterval(416'666)},
  };
  for (const auto& [text, interval] : cases) {
    EXPECT_EQ(TimeInterval::SmolParse(text), interval) << text;
    EXPECT_EQ(TimeInterval::TryParse(text), interval) << text;
  }
  for (const char* text : {"", "abc", "s", "5 apples"}) EXPECT_FALSE(TimeInterval::TryParse(text)) << text;
  EXPECT_EQ(TimeInterval::SmolParse("abc"), TimeInterval::Zero);
}

TEST(TimeIntervalTest, PicksAUnitToShowItselfIn) {
  // The smallest count has no positive counterpart in 64 bits, so its absolute value can't be used
  // to choose a unit; it is shown in bare ticks.
  const std::pair<TimeInterval, const char*> cases[] = {
      {TimeInterval(25), "25t"},
      {TimeInterval(5, true), "5f"},
      {TimeInterval(30), "3.0μs"},
      {TimeInterval::OfMillis(-20), "-20.0ms"},
      {TimeInterval::OfSeconds(1.5), "1.5s"},
      {TimeInterval::OfSeconds(90), "90.0s"},
      {TimeInterval::OfMinutes(10), "10.0m"},
      {TimeInterval::OfHours(5), "5.0h"},
      {TimeInterval::OfDays(30), "30.0d"},
      {TimeInterval::MinValue, "-9223372036854775808t"},
  };
  for (const auto& [interval, text] : cases) EXPECT_EQ(interval.ToString(), text);
  EXPECT_EQ(TimeInterval::OfDays(14).ToString(Units::Weeks, "0.##"), "2w");
  EXPECT_EQ(TimeInterval::Frame.ToString(Units::Milliseconds, "F2"), "16.67ms");
}

TEST(TimeIntervalTest, FramesAndTicksMeetWhenTheyMust) {
  const TimeInterval frames(3, true);
  EXPECT_EQ(TimeInterval::Frame.WithSystemTicks(), TimeInterval(166'667));
  // Longer spans must not be built from the rounded 166,667: 60 times that is 10,000,020, so a
  // second would hold 59.9999 frames, cut to 59.
  EXPECT_EQ(TimeInterval::Second.WithFrameTicks(), TimeInterval(60, true));
  EXPECT_NE(frames, TimeInterval(3));
  EXPECT_GT(frames, TimeInterval(3));
  EXPECT_LT(frames, TimeInterval::Second);
  EXPECT_EQ(frames + frames, TimeInterval(6, true));
  // Mixed kinds are added as ticks, so the result equals Zero, which counts ticks.
  EXPECT_EQ(TimeInterval::Second - TimeInterval(60, true), TimeInterval::Zero);
  EXPECT_EQ(TimeInterval::MaxValue + TimeInterval::Second, TimeInterval::MaxValue);
  EXPECT_EQ(TimeInterval(-7, true) / 2, TimeInterval(-3, true));
  EXPECT_EQ(frames / 0, TimeInterval::MaxValue);
  // As a double the largest count becomes 2^63, one more than a signed 64-bit number holds, so the
  // way back needs a limit even for a division by 1.
  EXPECT_EQ(TimeInterval::MaxValue / 1, TimeInterval::MaxValue);
  EXPECT_EQ(2 * TimeInterval::MinValue, TimeInterval::MinValue);
  EXPECT_EQ(TimeInterval::SmolParse("1e30f"), TimeInterval(INT64_MAX, true));
  EXPECT_EQ(TimeInterval(2).AtLeast(TimeInterval::Frame), TimeInterval(2));
  EXPECT_EQ(engine::DateTime() + TimeInterval::Day, engine::DateTime(engine::TimeSpan::kPerDay));
}

TEST(TimeIntervalTest, KnowsWhatTimeItIs) {
  // At noon in UTC the local clock, 13 hours ahead, already shows 1:00 of the next day: one hour
  // since midnight, 23 to go.
  engine::FakeClock clock(engine::DateTime(638397072000000000), engine::TimeSpan::FromHours(13));  // noon
  EXPECT_EQ(TimeInterval::SinceMidnight(), 12 * TimeInterval::Hour);
  EXPECT_EQ(TimeInterval::UntilMidnight(), 12 * TimeInterval::Hour);
  EXPECT_EQ(TimeInterval::SinceMidnight(true), TimeInterval::Hour);
  EXPECT_EQ(TimeInterval::UntilMidnight(true), 23 * TimeInterval::Hour);
  EXPECT_EQ(TimeInterval::Now().ToUnixTime(), 1704110400000);
  EXPECT_EQ(TimeInterval::Now().ToDateTime(), engine::Clock::UtcNow());
  EXPECT_EQ(TimeInterval::Second.ToUnixTime(), 1000);
  EXPECT_EQ(TimeInterval::ThisSession(), TimeInterval::Zero);
  EXPECT_EQ(TimeInterval::LastFrame(), TimeInterval(166'667));
}

TEST(TimeIntervalTest, IsMeasuredAndLimited) {
  TimeInterval frames(5, true);
  frames.IncrementFrame(3);
  frames.DecrementFrame();
  EXPECT_EQ(frames, TimeInterval(7, true));
  TimeInterval ticks;
  // An interval starts out as ticks, so this adds the time of two frames: 2 / 60 s is 333,333.3
  // ticks, cut.
  ticks.IncrementFrame(2);
  EXPECT_EQ(ticks, TimeInterval(333'333));
  EXPECT_EQ(TimeInterval::Second.Frames(), 60);
  EXPECT_EQ(TimeInterval(299'999).Frames(), 1);
  EXPECT_EQ(TimeInterval::OfMicros(3), 3 * TimeInterval::Micro);
  EXPECT_DOUBLE_EQ(TimeInterval::Day.Minutes(), 1440);
  EXPECT_EQ(TimeInterval::Day / TimeInterval::Hour, 24);
  EXPECT_EQ(TimeInterval::Day / TimeInterval::Zero, 0);
  EXPECT_EQ(TimeInterval::Day.Clamped(TimeInterval::Second, TimeInterval::Hour), TimeInterval::Hour);
  EXPECT_EQ(TimeInterval::Zero.Clamped(TimeInterval::Second, TimeInterval::Hour), TimeInterval::Second);
}

TEST(TimeIntervalTest, RoundsToSteps) {
  // Each row is count, step, result. For 7 in steps of 5 the remainder 2 already goes up, as half
  // of 5 in whole numbers is 2. With a step of 1 that half is 0, yet 7 leaves no remainder and has
  // to stay.
  const int cases[][3] = {{7, 5, 10}, {6, 5, 5}, {-8, 5, -5}, {7, -5, 10}, {7, 1, 7}, {10, 5, 10}, {7, 0, 0}};
  for (const auto& [count, step, rounded] : cases) {
    EXPECT_EQ(TimeInterval(count).RoundToInterval(TimeInterval(step)), TimeInterval(rounded))
        << count << " to " << step;
  }
  // The step is taken in the interval's own kind: a second is 60 frames, and the remainder 10 is
  // below 30.
  EXPECT_EQ(TimeInterval(70, true).RoundToInterval(TimeInterval::Second), TimeInterval(60, true));
}

TEST(TimeIntervalTest, HasAFormInJsonAndOneInContent) {
  const TimeInterval intervals[] = {TimeInterval::OfSeconds(45), TimeInterval(-12'345), TimeInterval(5, true),
                                    TimeInterval::MaxValue};
  for (const TimeInterval& interval : intervals) {
    EXPECT_EQ(JsonAuthority::TryRead<TimeInterval>(JsonAuthority::Write(interval)), interval);
  }
  EXPECT_EQ(JsonAuthority::Write(intervals[0]), "450000000");
  EXPECT_EQ(JsonAuthority::Write(intervals[2]), "\"5f\"");
  // The decimals decide: 5.0 means seconds, where 5 would be ticks.
  EXPECT_EQ(JsonAuthority::TryRead<TimeInterval>("5.0"), TimeInterval::OfSeconds(5));
  EXPECT_EQ(JsonAuthority::TryRead<TimeInterval>(R"({"Ticks":"7","m_AsFrames":true})"),
            TimeInterval(7, true));
  EXPECT_FALSE(JsonAuthority::TryRead<TimeInterval>("[5]"));

  using Text = engine::TextForm<TimeInterval>;
  for (const TimeInterval& interval : std::span(intervals).first(3)) {
    TimeInterval read;
    EXPECT_TRUE(Text::Read(Text::Write(interval), read));
    EXPECT_EQ(read, interval);
  }
  EXPECT_EQ(Text::Write(intervals[0]), "45s");
}

}  // namespace
}  // namespace core
