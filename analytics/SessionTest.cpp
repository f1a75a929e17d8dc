/*
 * Checks how played time is measured, when a return from the background continues a session, and
 * what becomes of the session data of an earlier run. The first test drives a Session directly
 * with fixed times. The others take the whole client through launches, absences and ends of the
 * process, then look at Advanced, the saved file or the events that were sent. In a story, s is
 * the start of a session and c its close.
 */
#include "analytics/Advanced.h"
#include "analytics/ClientTest.h"
#include "analytics/Session.h"
#include "core/JsonAuthority.h"

namespace analytics {
namespace {

using Advanced = ZephraCloud::Advanced;
using engine::TimeSpan;

// Ticks of a UTC time on one fixed day. The time has to be complete, as in 10:05:00.
int64_t At(const char* time) {
  return engine::DateTime::Parse(std::string("2024-01-01T") + time + "Z")->Ticks();
}

TEST(Session, CountsOnlyWhatWasPlayed) {
  Session session(At("10:00:00"), 0, {});
  EXPECT_EQ(session.CalcDuration(At("10:05:00")), TimeSpan::FromMinutes(5));
  EXPECT_TRUE(session.TryPause(At("10:10:00")));
  EXPECT_TRUE(session.TryResume(At("10:20:00")));
  EXPECT_FALSE(session.TryResume(At("10:21:00")));
  EXPECT_EQ(session.CalcDuration(At("10:25:00")), TimeSpan::FromMinutes(15));
  EXPECT_TRUE(session.TryPause(At("10:28:00")));
  // A second pause is accepted and moves the end: 10 minutes up to 10:10 and 10 more from 10:20 to
  // 10:30 make the 20 below. With the pause at 10:28 it would be 18.
  EXPECT_TRUE(session.TryPause(At("10:30:00")));
  EXPECT_TRUE(session.TryCloseAtPause(At("11:00:00")));
  EXPECT_FALSE(session.TryClose(At("11:00:00")));
  EXPECT_EQ(session.CalcDuration(At("12:00:00")), TimeSpan::FromMinutes(20));
  engine::ResetStatics();
}

TEST_F(ClientTest, GoesOnWithASessionInTime) {
  // Midnight ends a session even within the grace: 23:59:30 plus 40 seconds is the next day. With
  // a negative grace, 40000 seconds from noon lead to 23:06:40, but 44000 to 00:13:20.
  const struct {
    const char* left;
    double grace;
    double away;
    bool goesOn;
  } cases[] = {
      {"12:00:00", 60, 59, true},  {"12:00:00", 60, 61, false},   {"23:59:30", 60, 40, false},
      {"12:00:00", 0, 0.1, false}, {"12:00:00", -1, 40000, true}, {"12:00:00", -1, 44000, false},
  };
  for (const auto& [left, grace, away, goesOn] : cases) {
    Launch();
    Advanced::SetMultitaskGraceInterval(core::TimeInterval::OfSeconds(grace));
    const Session before = Advanced::ThisSession();
    clock.SetUtc(engine::DateTime(At(left), engine::DateTime::Zone::Utc));
    Leave();
    ComeBack(away);
    EXPECT_EQ(Advanced::ThisSession().ID == before.ID, goesOn) << left << " " << grace << " " << away;
    EXPECT_EQ(Advanced::LastSession().Closed, goesOn ? Advanced::LastSession().Closed : At(left));
    Quit();
  }
}

TEST_F(ClientTest, KeepsTheSessionsOfOtherVersions) {
  const std::string path = ZephraCloud::DataDirectory() + "/sm";
  const auto slot = [](int index) {
    return R"({"ID":")" + std::to_string(index) + R"(","PreviousID":null,"Index":)" + std::to_string(index) +
           R"(,"Starts":[638396712000000000],"Pauses":[638396718000000000],"Closed":0,"Updated":1,"Expiry":1})";
  };
  std::string slots;
  for (int i = 0; i < 6; ++i) slots += (i == 0 ? "" : ",") + slot(i);
  engine::Files::Write(path, R"({"m_SerializedWith":"1","m_BirthDay":5,"m_EventCount":7,"m_SessionCount":6,)"
                             R"("m_Index":5,"m_Sessions":[)" +
                                 slots + "]}");
  Launch();
  EXPECT_EQ(Advanced::LastSession().ID, "5");
  EXPECT_EQ(Advanced::LastSession().Closed, 638396718000000000);
  EXPECT_EQ(Advanced::ThisSession().PreviousID, "5");
  EXPECT_EQ(Advanced::ThisSession().Index, 6);
  const auto kept = core::JsonAuthority::ReadDictionary(engine::Files::ReadText(path));
  ASSERT_TRUE(kept);
  EXPECT_EQ((*kept->Find("m_Sessions")).Items().size(), 4u);
  EXPECT_EQ((*kept->Find("m_Sessions"))[1]["ID"], engine::Value("5"));
  // The new session has the Index 6 but sits in slot 2 of the four that are kept, right after the
  // old one in slot 1.
  EXPECT_EQ(*kept->Find("m_Index"), engine::Value(2));
  ZephraCloud::LogEvent("next");
  Run(5);
  EXPECT_EQ(Story(), "c s next");
  // The saved count of 7 goes on with 8, so the close and the start before it have taken no
  // number.
  EXPECT_EQ(Events().back()["nth"], engine::Value(8));
}

// Killed in the foreground, nobody knows when the session ended.
TEST_F(ClientTest, NeverClosesASessionTwice) {
  Launch();
  Leave();
  ComeBack(100);
  Run(2);
  Kill();
  Launch();
  Run(2);
  EXPECT_EQ(Story(), "s c s s");
  EXPECT_TRUE(Events().back()["sec_since_last_session"].IsNone());
}

}  // namespace
}  // namespace analytics
