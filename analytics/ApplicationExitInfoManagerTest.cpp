/*
 * Feeds exit records to the client through a file and checks which of them become events, how they
 * are counted, and that a broken answer stops nothing. The stored version, mark and totals carry
 * over from one launch to the next within a test, so the order of the launches matters.
 */
#include "analytics/ApplicationExitInfoManager.h"
#include "analytics/ClientTest.h"

namespace analytics {
namespace {

using Manager = ApplicationExitInfoManager;

constexpr int64_t kNow = 1704110400000;  // when the clock starts

std::string Exit(int64_t secondsLater, int reason, int importance, const char* description = "",
                 const char* process = "com.brimvel.pebbleford") {
  // The offset is in seconds from kNow: 40 gives the timestamp 1704110440000.
  return engine::Format(
      R"({{"reason":{0},"reasonString":"R","timestamp":{1},"pid":7,"processName":"{2}","description":"{3}",)"
      R"("importance":{4},"pss":1,"rss":2,"anrName":null,"anrStackTrace":""}})",
      reason, kNow + secondsLater * 1000, process, description, importance);
}

class ExitInfoTest : public ClientTest {
 protected:
  void LaunchAfter(const std::vector<std::string>& exits) {
    engine::Files::Write(engine::Folders::Data() + "/exits.json", "[" + engine::Join(exits, ",") + "]");
    Launch();
    Run(5);
  }
};

TEST_F(ExitInfoTest, TellsOfEachCrashOnce) {
  // No version is stored yet, so this launch sets the mark and the version, and the crash gets no
  // event.
  LaunchAfter({Exit(-5, 4, 100)});  // an older version's, for all that anybody knows
  Quit();
  // Listed from newest to oldest, as ProcessNewExitInfo() needs it. The one at 25 has a colon in
  // its process name and drops out, which leaves three deaths.
  const std::vector<std::string> exits{Exit(40, 6, 100, "Input dispatching timed out"), Exit(30, 5, 400),
                                       Exit(25, 4, 100, "", "com.brimvel.pebbleford:push"), Exit(20, 4, 100)};
  LaunchAfter(exits);
  EXPECT_EQ(Story(), "s App Death App Death App Death c s");
  EXPECT_TRUE(Manager::WasInstability());
  std::string types;
  for (const engine::Value& event : Events()) {
    if (!event["custom"].IsNone()) types += event["custom"]["instability_type"].Format() + " ";
  }
  // Oldest first: the foreground crash at 20, the native crash at 30 with importance 400, then the
  // input timeout at 40.
  EXPECT_EQ(types, "user_perceived_crash non_user_perceived_crash user_perceived_anr ");
  EXPECT_EQ(Events()[1]["custom"]["total_crash_count"], engine::Value(2));
  Quit();

  // The mark now stands at 40, so the same records bring no new deaths and the totals stay.
  LaunchAfter(exits);
  EXPECT_EQ(Story(), "s App Death App Death App Death c s c s");
  EXPECT_FALSE(Manager::WasInstability());
  EXPECT_EQ(Manager::TotalCrashCount(), 2);
  EXPECT_EQ(Manager::TotalUserPerceivedCrashCount(), 1);
  EXPECT_EQ(Manager::TotalUserPerceivedANRCount(), 1);
  Quit();

  engine::Device::Current().applicationVersion = "2.0";
  // A new version resets the totals and doesn't look at this crash.
  LaunchAfter({Exit(50, 4, 100)});
  EXPECT_EQ(Manager::TotalCrashCount(), 0);
}

TEST_F(ExitInfoTest, GoesOnWithoutAnAnswer) {
  LaunchAfter({});
  Quit();
  LaunchAfter({"rubbish"});
  EXPECT_TRUE(log.Contains("Error calling plugin: "));
  EXPECT_TRUE(log.Contains("Exit info check failed: "));
  EXPECT_EQ(Story(), "s c s");
}

}  // namespace
}  // namespace analytics
