/*
 * Checks how replies are read, when a score is worth sending, where the player is placed and how
 * odd rows are shown. Time comes from a fake clock and replies from a function set as the backend,
 * so days can pass and requests can fail within a test.
 */
#include "engine/base/Clock.h"
#include "framework/ApplicationInfo.h"
#include "framework/FrameworkTest.h"
#include "game/rankings/LeaderboardData.h"
#include "game/rankings/LeaderboardHelper.h"
#include "game/rankings/PlayerRow.h"

namespace game {
namespace {

using enum LeaderboardSortOrder;

class LeaderboardHelperTest : public framework::FrameworkTest {
 protected:
  LeaderboardHelperTest() { engine::Device::Current().isDevelopmentBuild = true; }

  // Writes each row as stage, name, score and number of tag members, with "none" where there is no
  // tag map, so a whole list can be compared as one text.
  static std::string Read(const std::string& reply, int stage = -1) {
    std::string text;
    for (const auto& row : LeaderboardHelper::ParseLeaderboardScores(reply, stage).dataList) {
      text += engine::Format("{0}:{1}:{2}:{3} ", row.stageNum, row.name, row.score,
                             row.metaData ? std::to_string(row.metaData->size()) : "none");
    }
    return text;
  }
  engine::FakeClock clock;
};

TEST_F(LeaderboardHelperTest, ReadsRepliesLineByLine) {
  // Tags that are null or empty give 0 members, while a list or broken JSON gives "none". In the
  // last reply the x ends the reading, so the score of 4 after it is missing.
  const struct {
    const char* reply;
    const char* rows;
    const char* warning = "";
  } cases[] = {
      {"status=ok\n", ""},
      {"stageNum=5;;;name=Ann;;;score=7;;;scoreDate=1;;;tag={\"udid\":\"a\",\"hatId\":\"3\"}\r\n",
       "5:Ann:7:2 "},
      {"name=a=b;;;score=1;;;tag=null\nname=c;;;score=2;;;tag=", "0:b:1:0 0:c:2:0 "},
      {"name=a;;;score=1;;;tag=[1]\nname=b;;;score=2;;;tag={{{\n", "0:a:1:none 0:b:2:none "},
      {"name=a;;;score=\nname=b\nscore=3", "0::3:none ", "Invalid leaderboard data, raw data = name=b"},
      {"score=1\nscore=2\nscore=x\nscore=4", "0::1:none 0::2:none ", "Leaderboard parse failed"},
  };
  for (const auto& expected : cases) {
    TakeLog();
    EXPECT_EQ(Read(expected.reply), expected.rows) << expected.reply;
    EXPECT_NE(TakeLog().find(expected.warning), std::string::npos) << expected.reply;
  }
  EXPECT_EQ(Read("stageNum=1;;;score=1\nstageNum=2;;;score=2", 2), "2::2:none ");
}

TEST_F(LeaderboardHelperTest, OffersAScoreThatBeatsOneOfTheBestAndOneThatGotLost) {
  Start();
  auto& helper = LeaderboardHelper::Instance();
  std::string sent;
  backend = [&](const engine::HttpQuery& query) { return sent = *query.fields.Find("score"); };
  const auto send = [&](int64_t score) {
    helper.UploadScore("a;;;score=x", score, Descending, {}, 1);
    // Gives the request time to be answered before the next check looks at the result.
    RunFrames(2);
  };
  EXPECT_TRUE(helper.CanUploadScore(5, Descending));
  send(3'000'000'000);
  EXPECT_EQ(sent, "2147483647");
  EXPECT_EQ(helper.LocalHighScore(LeaderboardType::AllTime), 3'000'000'000);
  // The score arrived and equals all three bests, so there is neither a mark nor anything to beat.
  EXPECT_FALSE(helper.CanUploadScore(3'000'000'000, Descending));
  // 1.01 days are 87264 seconds: more than the 86400 of a day, less than a week. Only the daily
  // best falls to 0, and 5 beats it.
  clock.Advance(engine::TimeSpan::FromDays(1.01));
  EXPECT_TRUE(helper.CanUploadScore(5, Descending));
  send(3'000'000'000);
  EXPECT_FALSE(helper.CanUploadScore(5, Descending));
  // Both periods now begin in the future, so their elapsed time is negative and they start anew.
  clock.Advance(engine::TimeSpan::FromDays(-400));  // it was ahead
  EXPECT_TRUE(helper.CanUploadScore(5, Descending));

  // Nothing answers now. The score is saved as the best of all periods, so after the restart a
  // score of 1 can pass only by the mark.
  backend = nullptr;
  send(3'000'000'001);
  End();
  Start();
  EXPECT_TRUE(LeaderboardHelper::CanUploadScore(1, Descending));
}

TEST_F(LeaderboardHelperTest, ThePlayerStandsBeforeWhoeverHasAsMuch) {
  Start();
  const auto place = [](std::vector<int64_t> scores, int64_t own) {
    LeaderboardDataList list;
    for (const int64_t score : scores) list.dataList.push_back({.name = "other", .score = score});
    // An earlier row of the same player with half the score. PlaceIn has to take it out, which the
    // check of the size proves: the others and at most one own row remain.
    LeaderboardDataEntry sent = PlayerRow::Create(1, own / 2);
    (*sent.metaData)["udid"] = framework::ApplicationInfo::Udid();  // as older versions did
    list.dataList.push_back(sent);
    const int rank = PlayerRow::PlaceIn(list, PlayerRow::Create(1, own));
    EXPECT_EQ(list.dataList.size(), scores.size() + (rank > 0 ? 1 : 0));
    return rank;
  };
  EXPECT_EQ(place({}, 0), 1);
  // With 1000 against 2000, 1000 and 500 the player is second, ahead of the one who has as much.
  EXPECT_EQ(place({2000, 1000, 500}, 1000), 2);
  EXPECT_EQ(place({2000, 1000, 500}, 3000), 1);
  EXPECT_EQ(place({500, 300, 100}, 50), 4);
  // 501 is the last place that is given; with one more player ahead the answer is -1 and no row is
  // added.
  EXPECT_EQ(place(std::vector<int64_t>(500, 200), 100), 501);
  EXPECT_EQ(place(std::vector<int64_t>(501, 200), 100), -1);
}

TEST_F(LeaderboardHelperTest, ShowsAnyRowThatThereMayBe) {
  Start();
  LeaderboardDataEntry row{.name = std::string(500, 'x'), .score = INT64_MAX};
  // The first id is too large for an int, the second is no number, and the udid is a list where
  // text is expected.
  row.metaData =
      engine::Value::Map{{"hatId", "99999999999"}, {"outfitId", "none"}, {"udid", engine::Value::List{1}}};
  const LeaderboardData shown = LeaderboardData::Of(row, 3);
  EXPECT_EQ(shown.score, INT32_MAX);
  EXPECT_EQ(shown.hatId, 0);
  EXPECT_EQ(shown.outfitId, 0);
  // 19 letters and an ellipsis of three bytes make 22 bytes.
  EXPECT_LT(shown.playerName.size(), 30u);
  EXPECT_EQ(LeaderboardData::Of({}, 1).playerName, "Player");
}

}  // namespace
}  // namespace game
