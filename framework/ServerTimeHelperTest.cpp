/*
 * Checks the backend's clock and the kept country by the order in which callbacks write into
 * `story`. Requests are answered while frames run, so a test that runs none after asking sees
 * whether an answer was there at once.
 */
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "framework/FrameworkTest.h"
#include "framework/GeoHelper.h"
#include "framework/LocalBackend.h"
#include "framework/ServerTimeHelper.h"

namespace framework {
namespace {

class ServerTimeHelperTest : public FrameworkTest {
 protected:
  void Ask(char name) {
    ServerTimeHelper::Instance().GetServerTime([this, name] { story += name; });
    RunFrames(2);
  }
  void AskCountry(bool refetch) {
    GeoHelper::Instance().GetCountryCode(
        [this](const auto& code) { story += code ? "\"" + *code + "\" " : "none "; }, refetch);
  }

  std::string story;
};

TEST_F(ServerTimeHelperTest, GoesOnByItselfOnceItWasRead) {
  const engine::FakeClock clock;
  LocalBackend::Start(LocalBackend::Road::Direct);
  Start();
  ServerTimeHelper& time = ServerTimeHelper::Instance();
  time.WaitServerTimeReady([&] { story += "w"; });
  EXPECT_EQ(time.ServerDateTime().Year(), 1970);
  EXPECT_NE(TakeLog().find("ServerTimestamp won't be correct"), std::string::npos);

  Ask('a');
  EXPECT_EQ(story, "wa");
  const int64_t synchronised = engine::Clock::UtcNow().UnixSeconds();
  EXPECT_EQ(time.ServerTimestamp(), synchronised);
  // 10.7 seconds count as 10, because the timestamp goes on in whole seconds.
  engine::Frame::Run(10.7);
  EXPECT_EQ(time.ServerTimestamp(), synchronised + 10);
  EXPECT_EQ(time.ServerDateTime().Format(), "01/01/2024 12:00:10");
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(ServerTimeHelperTest, RubbishLetsGoOfWhoWaitsAFailureDoesNot) {
  Start();
  // No backend has been set up yet, so the request fails and 'a' goes on waiting.
  Ask('a');
  EXPECT_EQ(story, "");
  // The pattern matches, but twenty digits are too many for an int64_t. The conversion fails, and
  // both who wait are called without a synchronised clock.
  backend = [](const auto&) { return "timestamp=99999999999999999999;;;"; };
  Ask('b');
  EXPECT_EQ(story, "ab");
  EXPECT_FALSE(ServerTimeHelper::Instance().IsServerTimeSynced());
  backend = [](const engine::HttpQuery& query) {
    // One field is the format; anything sent besides it would give an answer without a timestamp,
    // and the clock would stay unsynchronised.
    return query.fields.size() == 1 ? "a;timestamp=12;;;" : "too much is sent";
  };
  Ask('c');
  EXPECT_EQ(story, "abc");
  EXPECT_TRUE(ServerTimeHelper::Instance().IsServerTimeSynced());
}

TEST_F(ServerTimeHelperTest, TheCountryIsKeptForTheNextRun) {
  Start();
  AskCountry(false);
  RunFrames(2);
  backend = [](const auto&) { return R"({"status":"ok","result":{},"timestamp":1})"; };
  AskCountry(false);
  RunFrames(2);
  EXPECT_EQ(std::exchange(story, {}), "none \"\" ");

  LocalBackend::Start(LocalBackend::Road::Direct);
  AskCountry(false);
  AskCountry(false);
  EXPECT_EQ(story, "");
  RunFrames(2);
  EXPECT_EQ(std::exchange(story, {}), "\"US\" \"US\" ");

  engine::Preferences::Flush();
  End();
  // A new run, and no frame after the question: the code comes from what the last run left behind.
  AskCountry(false);
  EXPECT_EQ(story, "\"US\" ");
  EXPECT_EQ(GeoHelper::Instance().CountryCode(), "US");
}

}  // namespace
}  // namespace framework
