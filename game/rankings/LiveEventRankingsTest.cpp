/*
 * Follows the event rankings from the start of an event to the final rank, against a backend made
 * of strings. A request whose path has no addScore gets the text in list, and the others are noted
 * in sent as stage and score. Time passes by running frames or by moving the fake clock.
 */
#include "engine/base/Clock.h"
#include "framework/EventCenter.h"
#include "game/liveevents/FinalRank.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/rankings/LiveEventRankings.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

// An event with the stage 1000, in which others have earned 500, 300 and 100.
class LiveEventRankingsTest : public ConfigTest {
 protected:
  LiveEventRankingsTest() { Begin(); }

  void Begin() {
    Apply({{"LiveEventConfig",
            "pk_key,is_enable,event_name,start_date,end_date,stage_num\n"
            "1,1,Fair,2024-01-01,2024-01-04,1000\n2,1,Ball,2024-01-04,2024-01-08,1001\n"}});
    backend = [this](const engine::HttpQuery& query) {
      if (query.path.find("addScore") == std::string::npos) return list;
      sent += *query.fields.Find("stageNum") + ":" + *query.fields.Find("score") + " ";
      return std::string("ok");
    };
    LiveEventConfigTable::Instance().UpdateEventDatas();
  }
  void Earn(int amount) { LiveEventMoney(Event(0).EventSaveKey()).Change(amount); }
  void WaitForUpdate() {
    // 601 * 4 frames of a quarter of a second make 601 seconds, which must be longer than
    // AutoUpdateLeaderboardSec.
    for (int i = 0; i < 601 * 4; ++i) engine::Frame::Run(0.25);
  }
  static const LiveEventData& Event(size_t place) {
    return *LiveEventConfigTable::Instance().DataList()[place];
  }
  // What the player is told after the end; 0 when nobody can tell.
  int AskForRank() {
    int answer = 0;
    FinalRank::Download(Event(0), {&asker, [&answer](int rank) { answer = rank; }});
    RunFrames(2);
    return answer;
  }

  engine::FakeClock clock;
  engine::Object asker;
  std::string list = "status=ok\nname=a;;;score=500\nname=b;;;score=300\nname=c;;;score=100\n";
  std::string sent;
};

TEST_F(LiveEventRankingsTest, SendsWhatWasEarnedWhenItHasGrown) {
  framework::EventCenter::PostEvent<LiveEventStartEvent>();
  RunFrames(2);
  EXPECT_EQ(sent, "");
  Earn(250);
  WaitForUpdate();
  EXPECT_EQ(sent, "1000:250 ");
  // Sends nothing, because the score is the same and its mark was taken off when it arrived.
  WaitForUpdate();
  Earn(50);
  // The last 50 haven't waited for the timer; the end of the event sends the sum of 300.
  framework::EventCenter::PostEvent<LiveEventEndEvent>();
  RunFrames(2);
  EXPECT_EQ(sent, "1000:250 1000:300 ");
  EXPECT_EQ(LiveEventRankings::Current(), nullptr);
  // His 300 equals that of b, and he stands before others with as much, so only the 500 is ahead.
  EXPECT_EQ(AskForRank(), 2);
}

TEST_F(LiveEventRankingsTest, NobodyIsRankedByMistake) {
  EXPECT_EQ(AskForRank(), FinalRank::kNone);
  Earn(1000);
  backend = nullptr;
  // Without a backend no rank is told, however often it is asked for.
  for (int i = 0; i < 3; ++i) EXPECT_EQ(AskForRank(), 0);
  End();
  clock.Advance(engine::TimeSpan::FromDays(4));  // the next event is on
  Begin();
  framework::EventCenter::PostEvent<LiveEventStartEvent>();
  list = "<html>Out of order</html>";
  // A page that isn't a ranking counts as a failure and doesn't make him the first.
  EXPECT_EQ(AskForRank(), 0);
  list = "status=ok\nname=a;;;score=5000\n";
  EXPECT_EQ(AskForRank(), 2);
  // The score that couldn't be sent stayed marked through End and Begin, and went out once when
  // the backend was back.
  EXPECT_EQ(sent, "1000:1000 ");
  list = "status=ok\n";
  // A readable reply without rows is a real empty ranking, so here he is the first.
  EXPECT_EQ(AskForRank(), 1);
}

}  // namespace
}  // namespace game
