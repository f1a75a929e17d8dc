/*
 * Checks the conversions of DateTimes against worked numbers and exact texts, there and back.
 * Where the result hangs on the current time or the local zone, a FakeClock sets both; the
 * preferences are tested by writing, reading the stored text and then spoiling it.
 */
#include <gtest/gtest.h>

#include "core/DateTimes.h"
#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/base/Folders.h"
#include "engine/base/Preferences.h"

namespace core {
namespace {

using engine::DateTime;
using engine::TimeSpan;
using Zone = DateTime::Zone;

TEST(DateTimes, CountFrom1970InWholeMilliseconds) {
  // At 10'000 ticks to the millisecond, 0.4 rounds to 0 and 0.5 to a whole one, on either side of
  // 1970. NaN gives the epoch itself.
  const std::pair<double, int64_t> cases[] = {
      {0.4, 0}, {0.5, 10'000}, {-0.5, -10'000}, {1.7e12 + 1, 17'000'000'000'010'000}, {NAN, 0}};
  for (const auto& [millis, ticks] : cases) {
    EXPECT_EQ(DateTimes::ToUnixTicks(DateTimes::FromUnixMillis(millis)), ticks) << millis;
  }
  // Far beyond the range the result stops at the last date instead of wrapping around.
  EXPECT_EQ(DateTimes::FromUnixSeconds(1e300), DateTime::Max());
  // 1.5 days are 129'600'000 milliseconds, or 36 hours.
  EXPECT_EQ(DateTimes::FromUnixDays(1.5), DateTimes::Epoch + TimeSpan::FromHours(36));
  EXPECT_EQ(DateTimes::ToUnixMillis(DateTime()), 0);
  EXPECT_EQ(DateTimes::ToSpreadsheetDays(DateTimes::Epoch), 25'569);
  // A single tick before the first spreadsheet day already gives 0.
  EXPECT_EQ(DateTimes::ToSpreadsheetDays(DateTimes::SpreadsheetEpoch - TimeSpan(1)), 0);
}

TEST(DateTimes, AreApproximatelyEqualWhateverTheirZone) {
  const DateTime local = DateTimes::Epoch.WithZone(Zone::Local);
  // No tolerance at all: the ticks are the same and only the zone differs.
  EXPECT_TRUE(DateTimes::Approximately(local, DateTimes::Epoch, {}));
  // Exactly on the limit still counts, and a negative tolerance works like a positive one.
  EXPECT_TRUE(DateTimes::Approximately(local, DateTimes::Epoch + TimeSpan(5), TimeSpan(-5)));
  EXPECT_FALSE(DateTimes::Approximately(local + TimeSpan(6), DateTimes::Epoch, TimeSpan(5)));
}

TEST(DateTimes, FollowTheClock) {
  // The last second of 1 May in UTC, with local time two hours ahead, where it is 2 May already.
  // IsToday has to go by UTC.
  engine::FakeClock clock(DateTimes::FromISO8601("2024-05-01T23:59:59.0000000Z"), TimeSpan::FromHours(2));
  EXPECT_TRUE(DateTimes::IsToday(engine::Clock::UtcNow().Ticks()));
  EXPECT_EQ(DateTimes::NowUnixSeconds(), 1714607999);
  clock.Advance(1);
  // One second later it is midnight, so yesterday has moved on to 1 May.
  EXPECT_EQ(DateTimes::ToISO8601(DateTimes::Yesterday()), "2024-05-01T00:00:00.0000000Z");
  // A date without a zone is a local one.
  EXPECT_EQ(DateTimes::ToUnixSeconds(DateTimes::FromISO8601("2024-05-02T02:00:00.0000000")), 1714608000);
}

TEST(DateTimes, TextsAreOfOneExactForm) {
  const DateTime date = DateTimes::FromRFC1123("Tue, 02 Jan 2024 03:04:05 GMT");
  EXPECT_EQ(DateTimes::ToISO8601(date), "2024-01-02T03:04:05.0000000Z");
  EXPECT_EQ(DateTimes::ToRFC1123(date), "Tue, 02 Jan 2024 03:04:05 GMT");
  EXPECT_THROW(DateTimes::FromISO8601("2024-01-02"), engine::FormatError);
  EXPECT_THROW(DateTimes::FromRFC1123("2024-01-02"), engine::FormatError);
}

TEST(DateTimes, AreKeptInPreferences) {
  const engine::ScratchFolders folders;
  const DateTime date = DateTimes::FromISO8601("2001-02-03T00:00:00.0000000Z");
  DateTimes::SetPlayerPref(date, "day");
  // Fixes the stored form, since players' saved dates have to stay readable.
  EXPECT_EQ(engine::Preferences::GetText("day"), "48C25B8B62B68000");
  EXPECT_EQ(DateTimes::GetPlayerPref("day"), date);
  EXPECT_EQ(DateTimes::GetPlayerPref("day").GetZone(), Zone::Utc);
  // Nothing, no digits, a prefix before good digits, and lastly sixteen good digits that still
  // make no date.
  for (const char* text : {"", "zz", "0x48C25B8B62B68000", "3FFFFFFFFFFFFFFF"}) {
    engine::Preferences::SetText("day", text);
    EXPECT_FALSE(DateTimes::TryGetPlayerPref("day")) << text;
    EXPECT_EQ(DateTimes::GetPlayerPref("day"), DateTime());
  }
}

}  // namespace
}  // namespace core
