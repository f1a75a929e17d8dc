/*
 * Runs whole lookups against a transport that answers within the program, with a clock that the
 * tests set. Run() moves the frames on, and with them the HTTP steps and the handing over of
 * answers. Each test picks the reply, lets some frames pass and then checks the country, the
 * promise and what was asked. An empty reply leaves the request open.
 */
#include "core/SceneFixture.h"
#include "core/device/GeoIP.h"
#include "core/device/LittleBirdie.h"
#include "engine/base/Clock.h"
#include "engine/net/DirectTransport.h"
#include "engine/net/Reachability.h"

namespace core {
namespace {

using GeoIP = DeviceSpy::GeoIP;

class GeoIPTest : public SceneFixture {
 protected:
  GeoIPTest() {
    // Requests move on only when Step() is called, so it is tied to the frames that Run() plays.
    engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&engine::Http::Step>();
    Connect();
    Enter("first");
  }

  void Connect() {
    engine::SetReachability(engine::Reachability::LocalNetwork);
    GeoIP::SetService({.address = "http://here/country", .hash = "proof"});
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(
        [this](const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
          // One line for each request, so the text also shows how many there were.
          asked += query.body + "\n";
          lastAnswer = answer;
          if (!reply.empty()) answer.Send({.body = reply});
        }));
    // Notes names only. A country that is set again to the same value adds nothing.
    DeviceSpy::LittleBirdie::OnCheepCheep() += DeviceSpy::LittleBirdie::PropertyAction(
        &owner, [this](std::string_view name, const auto&) { announced += std::string(name) + " "; });
  }

  engine::Object owner;
  std::string reply = R"({"status":"ok","result":{"countryCode":"US"}})";
  std::string asked;
  std::string announced;
  std::optional<engine::HttpAnswer> lastAnswer;
  engine::LogCapture log;
  engine::FakeClock clock;
};

TEST_F(GeoIPTest, FindsTheCountryOnceForAMonth) {
  EXPECT_EQ(DeviceSpy::CountryISOString(), "iv");
  GeoIP::FetchIfStale(TimeInterval::OfDays(30));
  // Shares the first request, which is why only one line has been asked below.
  GeoIP::FetchIfStale(TimeInterval::OfDays(30));
  EXPECT_TRUE(GeoIP::IsFetching());
  Enter("second");  // the answer comes all the same
  Run(3);
  EXPECT_FALSE(GeoIP::IsFetching());
  EXPECT_EQ(DeviceSpy::CountryISOString(), "US");
  EXPECT_TRUE(GeoIP::IsUsed());
  EXPECT_EQ(announced, "CountryISOString ");
  EXPECT_EQ(asked, "appName=&ipAddress=&timestamp=&hash=proof\n");

  // Ten days are within a limit of 30, so the promise is settled at once and nothing is sent. With
  // a limit of 9 the same answer is too old and a new request starts.
  clock.Advance(engine::TimeSpan::FromDays(10));
  const auto fresh = GeoIP::FetchIfStale(TimeInterval::OfDays(30));
  EXPECT_TRUE(fresh.IsSucceeded());
  EXPECT_EQ(fresh.Value(), "US");
  EXPECT_FALSE(GeoIP::FetchIfStale(TimeInterval::OfDays(9)).IsCompleted());
  // Lets the second answer arrive, which stores the time of day ten.
  Run(3);
  // The stored time now lies in the future and the age is negative. Such an answer is not used,
  // whatever the limit.
  clock.SetUtc(engine::DateTime::UnixEpoch());  // somebody has put the date right
  EXPECT_FALSE(GeoIP::FetchIfStale(TimeInterval::OfDays(30)).IsCompleted());
}

TEST_F(GeoIPTest, KeepsWhatItKnewWhenTheAnswerIsNone) {
  // Stores "US" first, as the country that the bad replies must not replace.
  GeoIP::FetchIfStale(TimeInterval::Day);
  Run(3);
  // Codes of one and of six letters are outside the accepted length of 2 to 5. Then come a result
  // without a code, a reply that is no JSON, and an error that outweighs the country beside it.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"result":{"countryCode":"X"}})", "GeoIP: funky geo returned? \"X\""},
      {R"({"result":{"countryCode":"EUROPE"}})", "GeoIP: funky geo returned? \"EUROPE\""},
      {R"({"result":{}})", "Either server returned funky json... or we forgot how to parse it."},
      {"OK", "Either server returned funky json... or we forgot how to parse it."},
      {R"({"error":{"code":"x"},"result":{"countryCode":"FR"}})", ""}};
  for (const auto& [answer, why] : cases) {
    reply = answer;
    // A limit of zero forces a request, though "US" was stored a moment ago.
    const auto promise = GeoIP::FetchIfStale(TimeInterval::Zero);
    Run(3);
    EXPECT_TRUE(promise.IsFailed()) << answer;
    EXPECT_FALSE(GeoIP::IsFetching());
    EXPECT_EQ(DeviceSpy::CountryISOString(), "US");
  }
  // Five characters are the most that is accepted, and digits are not refused.
  reply = R"({"result":{"countryCode":"USA12"}})";
  GeoIP::FetchIfStale(TimeInterval::Zero);
  Run(3);
  EXPECT_EQ(DeviceSpy::CountryISOString(), "USA12");
}

TEST_F(GeoIPTest, CanBeAbortedAndForgotten) {
  // The transport sends nothing back, so the request is still open after two frames.
  reply = "";
  auto promise = GeoIP::FetchIfStale(TimeInterval::Day);
  Run(2);
  EXPECT_TRUE(GeoIP::IsFetching());
  int completions = 0;
  promise.Completed(engine::Callback<>(&owner, [&] { ++completions; }));
  GeoIP::Reset();
  // Whoever waits is told of the end exactly once, during Reset() itself and without another
  // frame.
  EXPECT_EQ(completions, 1);
  EXPECT_FALSE(GeoIP::IsFetching());

  // A lookup works as before after one was aborted.
  reply = R"({"result":{"countryCode":"DE"}})";
  GeoIP::FetchIfStale(TimeInterval::Day);
  Run(3);
  EXPECT_EQ(DeviceSpy::CountryISOString(), "DE");
  GeoIP::Reset();
  EXPECT_EQ(DeviceSpy::CountryISOString(), "iv");
  EXPECT_FALSE(GeoIP::HasFetched());
}

}  // namespace
}  // namespace core
