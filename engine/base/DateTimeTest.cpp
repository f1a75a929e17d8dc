/*
 * Checks dates, time spans and clocks against fixed examples. Most date tests start from one known
 * moment and compare its parts, sums, written forms and packed number with literals. Two of them
 * first put a zone rule into the process environment, which goes again when they end. The clock
 * tests look at the clock of the whole program, one through a fake that the test moves by hand,
 * the other through the clock_gettime defined here, which adds a shared count of seconds to one
 * system clock.
 */
#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cstdlib>
#include <ctime>

#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "engine/base/PerRun.h"

namespace {
// Shared by the whole program, so a test that raises it has to set it back to 0.
int secondsAsleep = 0;
}

// While a device sleeps, only one of the clocks that can't be set goes on.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept {
  // Asks the kernel directly, since a call of clock_gettime by name would come back here and never
  // end.
  const int result = static_cast<int>(syscall(SYS_clock_gettime, clock, time));
  if (clock == CLOCK_BOOTTIME) time->tv_sec += secondsAsleep;
  return result;
}

namespace engine {
namespace {

using Zone = DateTime::Zone;

// In ticks of 100 ns from the start of year 1, so the last seven digits are the fraction of the
// second.
constexpr DateTime kLeapDay(630874655981234560);  // 2000-02-29 23:59:58.123456

// The device's zone, in the short form that needs no list of zones.
class DeviceZone {
 public:
  // TZ holds for the whole process and tzset makes the C library read it anew, so the object has
  // to live as long as the test needs the zone.
  explicit DeviceZone(const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
  }
  ~DeviceZone() {
    unsetenv("TZ");
    tzset();
  }
};
// The sign is turned round: -1 means one hour ahead of UTC. Summer adds an hour from 2:00 on the
// last Sunday of March to 3:00 on the last Sunday of October.
constexpr const char* kCentralEurope = "CET-1CEST,M3.5.0,M10.5.0/3";

DateTime At(std::string_view text) {
  return DateTime::Parse(text).value();
}

TEST(DateTime, FollowsTheCalendar) {
  const auto parts = kLeapDay.GetParts();
  EXPECT_EQ(parts.year, 2000);
  EXPECT_EQ(parts.month, 2);
  EXPECT_EQ(parts.day, 29);
  EXPECT_EQ(parts.fraction, 1234560);
  EXPECT_EQ(DateTime::FromParts(parts)->Ticks(), kLeapDay.Ticks());
  EXPECT_EQ(kLeapDay.DayOfWeek(), 2);
  EXPECT_EQ(DateTime::FromParts({.year = 1})->Ticks(), 0);
  EXPECT_EQ(DateTime::Max().GetParts().year, 9999);
  // A full century is a leap year only if 400 divides it, which holds for 2000 but not for 1900.
  EXPECT_FALSE(DateTime::FromParts({.year = 1900, .month = 2, .day = 29}));
  EXPECT_FALSE(DateTime::FromParts({.year = 2024, .month = 13}));
  EXPECT_FALSE(DateTime::FromParts({.year = 2024, .hour = 25}));
}

TEST(DateTime, SumsStopAtTheEnds) {
  EXPECT_EQ(DateTime::Max() + TimeSpan::FromDays(1), DateTime::Max());
  EXPECT_EQ(DateTime::Min() - TimeSpan::FromDays(1), DateTime::Min());
  EXPECT_EQ(kLeapDay + TimeSpan::Max(), DateTime::Max());
  EXPECT_EQ(TimeSpan::Max() + TimeSpan(1), TimeSpan::Max());
  EXPECT_EQ(TimeSpan::Min() - TimeSpan(1), TimeSpan::Min());
  EXPECT_EQ(TimeSpan::FromDays(1e300), TimeSpan::Max());
  EXPECT_EQ(TimeSpan::FromSeconds(std::nan("")), TimeSpan());
  // 1.5 s before the epoch is second -1, where rounding down would give -2.
  EXPECT_EQ((DateTime::UnixEpoch() - TimeSpan::FromSeconds(1.5)).UnixSeconds(), -1);
}

TEST(DateTime, IsWrittenByPattern) {
  // In the last pattern 'o' and 'clock' are two quoted pieces side by side, so no quote is written
  // between them.
  const std::pair<std::string_view, std::string> cases[] = {
      {"yyyy-MM-dd HH:mm:ss.fff", "2000-02-29 23:59:58.123"},
      {"yyyyMMddHHmmss", "20000229235958"},
      {DateTime::kRfc1123, "Tue, 29 Feb 2000 23:59:58 GMT"},
      {DateTime::kIso8601, "2000-02-29T23:59:58.1234560"},
      {DateTime::kGeneral, "02/29/2000 23:59:58"},
      {"dddd d MMMM, h:mm tt 'o''clock' \\d", "Tuesday 29 February, 11:59 PM oclock d"},
  };
  for (const auto& [pattern, text] : cases) EXPECT_EQ(kLeapDay.Format(pattern), text);
  EXPECT_EQ(kLeapDay.WithZone(Zone::Utc).Format("HH'h'K"), "23hZ");
}

TEST(TimeSpan, IsWrittenByPattern) {
  // 7384.25 s are 2 h, 3 min and 4.25 s. The day shows only in the default form, as hh counts the
  // hours within a day.
  const TimeSpan span = TimeSpan::FromDays(1) + TimeSpan::FromSeconds(7384.25);
  EXPECT_EQ(span.Format("hh\\:mm\\:ss"), "02:03:04");
  EXPECT_EQ(span.Format("hhmm"), "0203");
  EXPECT_EQ(span.Format(), "1.02:03:04.2500000");
  EXPECT_EQ((-TimeSpan::FromSeconds(5)).Format(), "-00:00:05");
  EXPECT_EQ((-span).Minutes(), -3);
}

TEST(DateTime, IsReadInTheUsualForms) {
  // With local time two hours ahead, 12:30 at -03:30 is 16:00 UTC and reads as 18:00. Of nine
  // decimals seven are kept, cut and not rounded.
  const FakeClock clock(DateTime::UnixEpoch(), TimeSpan::FromHours(2));
  const std::pair<std::string_view, std::string> cases[] = {
      {"2024-05-01", "2024-05-01T00:00:00.0000000"},
      {"2024-05-01T12:30", "2024-05-01T12:30:00.0000000"},
      {" 2024/5/1 7:08:09.5 ", "2024-05-01T07:08:09.5000000"},
      {"05/01/2024 07:08:09 PM", "2024-05-01T19:08:09.0000000"},
      {"2024-05-01T12:30:00.123456789Z", "2024-05-01T12:30:00.1234567Z"},
      {"2024-05-01T12:30:00-03:30", "2024-05-01T18:00:00.0000000+02:00"},
      {"Wed, 01 May 2024 12:30:00 GMT", "2024-05-01T12:30:00.0000000Z"},
  };
  for (const auto& [text, iso] : cases) EXPECT_EQ(At(text).Format(DateTime::kIso8601), iso) << text;
  for (const char* text : {"", "zz", "2024-05", "2024-13-01", "2024-05-01 25:00", "2024-05-01T",
                           "2024-05-01x", "01-02/2024", "2024-05-01T12:30+1", "2023-02-29"}) {
    EXPECT_FALSE(DateTime::Parse(text)) << text;
  }
  // The pattern has no fraction, so the 1234560 ticks behind the full second are missing.
  EXPECT_EQ(DateTime::Parse("20000229235958", "yyyyMMddHHmmss"), kLeapDay - TimeSpan(1234560));
  EXPECT_EQ(DateTime::Parse(kLeapDay.Format(DateTime::kIso8601), DateTime::kIso8601), kLeapDay);
  EXPECT_FALSE(DateTime::Parse("2000-02-29", DateTime::kIso8601));
}

TEST(DateTime, TurnsWithTheDevicesZone) {
  const DeviceZone zone(kCentralEurope);
  EXPECT_EQ(At("2024-01-10T12:00Z").ToLocal(), At("2024-01-10 13:00"));
  EXPECT_EQ(At("2024-07-10T12:00Z").ToLocal(), At("2024-07-10 14:00"));
  const auto utcOf = [](const char* local) {
    return At(local).WithZone(Zone::Local).ToUtc().Format("HH:mm");
  };
  EXPECT_EQ(utcOf("2024-03-31 01:59"), "00:59");
  // Winter's offset of one hour counts here, and also for the hour shown twice in October, where
  // it picks the second showing.
  EXPECT_EQ(utcOf("2024-03-31 02:30"), "01:30");  // skipped by the clocks
  EXPECT_EQ(utcOf("2024-03-31 03:00"), "01:00");
  EXPECT_EQ(utcOf("2024-10-27 01:59"), "23:59");
  EXPECT_EQ(utcOf("2024-10-27 02:30"), "01:30");  // shown twice
  EXPECT_EQ(utcOf("2024-10-27 03:00"), "02:00");
}

TEST(DateTime, PacksWithItsZone) {
  const DeviceZone zone(kCentralEurope);
  EXPECT_EQ(At("2001-02-03T00:00Z").Pack(), 0x48c25b8b62b68000);
  // Tick 1 in local time would lie before the first possible moment if it were turned to UTC, yet
  // it has to come back unchanged.
  for (const DateTime date : {kLeapDay, kLeapDay.WithZone(Zone::Utc), kLeapDay.WithZone(Zone::Local),
                              DateTime(1, Zone::Local), DateTime(DateTime::kMaxTicks, Zone::Local)}) {
    const auto back = DateTime::Unpack(date.Pack());
    ASSERT_TRUE(back);
    EXPECT_EQ(back->Ticks(), date.Ticks());
    EXPECT_EQ(back->GetZone(), date.GetZone());
  }
  // Local dates set the highest bit, which makes the signed number negative.
  EXPECT_LT(kLeapDay.WithZone(Zone::Local).Pack(), 0);
  EXPECT_FALSE(DateTime::Unpack(DateTime::kMaxTicks + 1));
}

TEST(Clock, MovesOnlyByHandInATest) {
  // RealSeconds counts from the start of a run, and this starts a new one, so that nothing carries
  // over from earlier tests.
  ResetStatics();
  {
    FakeClock clock(At("2024-05-01T12:00Z"), TimeSpan::FromHours(-3));
    EXPECT_EQ(Clock::RealSeconds(), 0);
    clock.Advance(90.5);
    EXPECT_EQ(Clock::RealSeconds(), 90.5);
    EXPECT_EQ(Clock::LocalNow(), At("2024-05-01 09:01:30.5"));
    clock.SetUtc(At("2020-01-01"));
    EXPECT_EQ(Clock::UtcNow(), At("2020-01-01"));
    EXPECT_EQ(Clock::RealSeconds(), 90.5);
    ResetStatics();
    EXPECT_EQ(Clock::RealSeconds(), 0);
    clock.Advance(5);
  }
  // The fake is gone, but its 5 s still count, and real time goes on from there.
  const double after = Clock::RealSeconds();
  EXPECT_GE(after, 5);
  EXPECT_LT(after, 100);
  EXPECT_GT(Clock::UtcNow(), At("2024-05-01"));
}

TEST(Clock, GoesOnWhileTheDeviceSleeps) {
  const double before = Clock::RealSeconds();
  const TimeSpan sinceBoot = Clock::SinceBoot();
  // Stands for an hour's sleep without waiting for it. Both counts can grow by it only if they
  // come from CLOCK_BOOTTIME.
  secondsAsleep = 3600;
  EXPECT_GE(Clock::RealSeconds(), before + 3600);
  EXPECT_GE(Clock::SinceBoot(), sinceBoot + TimeSpan::FromHours(1));
  secondsAsleep = 0;
}

}  // namespace
}  // namespace engine
