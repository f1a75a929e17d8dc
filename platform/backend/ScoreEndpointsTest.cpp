/*
 * Checks the score addresses from outside: signed forms go through the backend's handler, and the
 * lists that come back are cut down to short text such as names with scores. The fixture holds a
 * clock that moves only when a test moves it, a scratch folder, and a configuration with one event
 * and a proof step. Tests send scores, advance the clock and ask again, so that days, weeks and
 * events pass at once.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "platform/Backend.h"
#include "platform/FormSignature.h"
#include "platform/ScoreProof.h"

namespace platform {
namespace {

using engine::TimeSpan;

class ScoreEndpointsTest : public testing::Test {
 protected:
  ~ScoreEndpointsTest() override { engine::ResetStatics(); }

  std::string Post(const std::string& path, engine::Http::Fields form) {
    form["publicKey"] = "public";
    // The signature is worked out before "hash" is added to the form, but after "publicKey", which
    // it therefore covers.
    form["hash"] = SignForm(form, "secret");
    engine::HttpQuery query("POST", path, {});
    query.fields = std::move(form);
    engine::HttpAnswer answer;
    backend.Handler()(query, answer);
    return answer.GetContent()->body;
  }
  // Of a player who began on the first day of the test.
  bool Send(const std::string& device, int score, const std::string& name = "Ann",
            const std::string& tag = R"({"hatId":"3"})", const std::string& proof = {}) {
    const int64_t end = engine::Clock::UtcNow().UnixSeconds();
    // The step of 250 has to match the interval in the fixture's configuration; with another one
    // the chain differs and the backend refuses the score.
    const std::string right = ScoreProof::Begin(device, begin, 250).ReachTo(end);
    const std::string reply = Post("/score/addScore", {{"uid", device},
                                                       {"stageNum", "202406"},
                                                       {"name", name},
                                                       {"score", std::to_string(score)},
                                                       {"order", "desc"},
                                                       {"tag", tag},
                                                       {"stime", std::to_string(begin)},
                                                       {"etime", std::to_string(end)},
                                                       {"chash", proof.empty() ? right : proof}});
    return reply.find("\"ok\"") != std::string::npos;
  }
  // "Ann 100, Bob 50"
  std::string Ask(const std::string& period, const std::string& stage = "202406") {
    std::vector<std::string> rows;
    const std::string lines = Post("/score/get" + period + "ScoresByStageNum", {{"stageNum", stage}});
    for (const std::string_view line : engine::Split(lines, '\n', engine::EmptyParts::Drop)) {
      // Split takes a single character, so the separator of three becomes a tab first.
      const std::string row = engine::Replace(std::string(line), ";;;", "\t");
      const auto fields = engine::Split(row, '\t');
      // The line "status=ok" has one field and drops out here. The offsets skip "name=" and
      // "score=", so "name=Ann" and "score=100" give "Ann 100".
      if (fields.size() > 2)
        rows.push_back(std::string(fields[1].substr(5)) + " " + std::string(fields[2].substr(6)));
    }
    return engine::Join(rows, ", ");
  }

  engine::ScratchFolders folders;
  // A Wednesday, at noon. Members are set up in the order of their declaration, so the clock has
  // to stand before what reads it.
  engine::FakeClock clock{
      engine::DateTime::FromParts({.year = 2024, .month = 1, .day = 3, .hour = 12}).value()};
  const int64_t begin = engine::Clock::UtcNow().UnixSeconds() - 3600;
  // Read anew at each request, so a test can fill it after the backend was made; while empty, it
  // adds no neighbours.
  std::string people;
  Backend backend{
      {.folder = folders.Path(),
       .apps = {{"app", "public", "secret"}},
       .configuration =
           [] {
             return R"({"result":{"summaryData":[{"dataType":"GameConfig","dataValue":"pk_key=LeaderboardCryptoHashInterval;value=250;"},
                         {"dataType":"LiveEventConfig","dataValue":
                         "pk_key=1;start_date=2024-01-04;end_date=2024-01-08 12:00;stage_num=1007;"}]}})";
           },
       .neighbours =
           [this](const std::string& table) {
             return table == "people" ? people : "minutes,stores,event\n0,0,0\n100,1000,50\n";
           }}};
};

TEST_F(ScoreEndpointsTest, RanksProvenScoresOfADayAWeekAndEver) {
  EXPECT_TRUE(Send("a", 100));
  EXPECT_TRUE(Send("b", 300, "Bob"));
  // The lower score doesn't replace the 300, but the name is stored anyway, hence "Bobby 300"
  // below.
  EXPECT_TRUE(Send("b", 200, "Bobby"));
  EXPECT_FALSE(Send("c", 900, "Eve", "", "guess"));
  EXPECT_EQ(Ask("Daily"), "Bobby 300, Ann 100");
  clock.Advance(TimeSpan::FromDays(1));
  // Yesterday's 100 no longer counts for the day, so 90 takes its place there, while the week and
  // all time keep 100.
  EXPECT_TRUE(Send("a", 90));
  EXPECT_EQ(Ask("Daily"), "Ann 90");
  EXPECT_EQ(Ask("Weekly"), "Bobby 300, Ann 100");
  clock.Advance(TimeSpan::FromDays(4));  // a Monday
  EXPECT_EQ(Ask("Weekly"), "");
  EXPECT_EQ(Ask("AllTime"), "Bobby 300, Ann 100");
}

TEST_F(ScoreEndpointsTest, NobodyHasPlayedForEver) {
  // The first two fail by their negative start, before a subtraction that would overflow in the
  // first. The third spans one second, but ends after the latest time allowed.
  const std::pair<const char*, const char*> cases[] = {{"-9000000000000000000", "9000000000000000000"},
                                                       {"-9000000000000000001", "-9000000000000000000"},
                                                       {"8999999999999999999", "9000000000000000000"}};
  for (const auto& [start, end] : cases) {
    const std::string reply = Post("/score/addScore", {{"uid", "a"},
                                                       {"stageNum", "202406"},
                                                       {"name", "Ann"},
                                                       {"score", "1"},
                                                       {"tag", "{}"},
                                                       {"stime", start},
                                                       {"etime", end},
                                                       {"chash", "guess"}});
    EXPECT_NE(reply.find("badSpan"), std::string::npos) << start;
  }
}

TEST_F(ScoreEndpointsTest, OneRowCanNotSpoilTheOthers) {
  // Control characters, semicolons and equals signs are taken out of the name, which leaves
  // "xscore9score7". The tag's "n" is no text and is dropped.
  EXPECT_TRUE(Send("a", 1, "x;;;score=9\nscore=7", R"({"hatId":"1;;;score=2\n","n":{"a":[]}})"));
  // A tag that isn't JSON becomes an empty one; the score still counts.
  EXPECT_TRUE(Send("b", 2, "Bob", "{{{"));
  EXPECT_EQ(Ask("AllTime"), "Bob 2, xscore9score7 1");
}

TEST_F(ScoreEndpointsTest, NeighboursGetBetterByTheDay) {
  // The broken row in the middle must not cost Pete his place, which the last check looks for.
  people = "name,hat,outfit,minutes,ahead\nGran,1,2,60,200\nnobody,x\nPete,1,2,30,0\n";
  EXPECT_TRUE(Send("a", 500));
  std::string before = Ask("AllTime");
  EXPECT_TRUE(before.starts_with("Gran 2")) << before;
  for (int day = 0; day < 3; ++day) {
    clock.Advance(TimeSpan::FromDays(3));
    const std::string now = Ask("AllTime");
    EXPECT_NE(now, before);
    EXPECT_EQ(now, Ask("AllTime"));
    before = now;
  }
  EXPECT_NE(before.find("Pete"), std::string::npos);
}

TEST_F(ScoreEndpointsTest, NeighboursPlayForWhoeverBeganByAClockThatWasAhead) {
  people = "name,hat,outfit,minutes,ahead\nGran,1,2,60,200\n";
  EXPECT_TRUE(Send("a", 500));
  // The board's beginning now lies almost 30 days ahead, so the list has to start from the present
  // instead. Ann's score is of another date and drops out of the day.
  clock.Advance(TimeSpan::FromDays(-30));
  EXPECT_TRUE(Ask("Daily").starts_with("Gran 2")) << Ask("Daily");
}

TEST_F(ScoreEndpointsTest, NeighboursPlayInAnEventForAsLongAsItLasts) {
  people = "name,hat,outfit,minutes,ahead\nGran,1,2,60,200\nPete,1,2,30,0\n";
  EXPECT_EQ(Ask("AllTime", "1007"), "");
  // From noon to five past midnight on 4 January, just after the event began.
  clock.Advance(TimeSpan::FromMinutes(12 * 60 + 5));
  const std::string first = Ask("AllTime", "1007");
  EXPECT_NE(first.find("Gran"), std::string::npos) << first;
  EXPECT_NE(first.find("Pete"), std::string::npos) << first;
  clock.Advance(TimeSpan::FromDays(3));
  const std::string during = Ask("AllTime", "1007");
  EXPECT_NE(during, "");
  // Now it is 10 January, past the end at noon on the 8th. Neighbours play on until that end and
  // no further, so another 30 days change nothing.
  clock.Advance(TimeSpan::FromDays(3));
  const std::string after = Ask("AllTime", "1007");
  EXPECT_NE(after, during);
  clock.Advance(TimeSpan::FromDays(30));
  EXPECT_EQ(Ask("AllTime", "1007"), after);
}

}  // namespace
}  // namespace platform
