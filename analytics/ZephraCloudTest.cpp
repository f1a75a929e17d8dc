/*
 * Takes the whole client through launches, absences, kills and lost networks, and compares what
 * was sent with what was logged. A story lists the events in order, with s for the start of a
 * session and c for its close, and Events() gives their contents at the same positions. Most tests
 * use Launch(); where something has to happen between the boot and the first focus, the test does
 * those steps itself. Run() lets time pass so that uploads can happen.
 */
#include "analytics/Advanced.h"
#include "analytics/ClientTest.h"
#include "analytics/QRTClientException.h"
#include "analytics/ZephraCloud.h"
#include "core/Filesystem.h"
#include "framework/PrivacyHelper.h"

namespace analytics {
namespace {

using engine::Value;

TEST_F(ClientTest, TellsOfTheFirstLaunchInOnePost) {
  Launch();
  ZephraCloud::LogEvent("First_Launch");
  // An attribute that is null is left out, so only level arrives.
  ZephraCloud::LogEvent("App_Launch", {{"level", 3}, {"nothing", nullptr}});
  Run(2);
  ASSERT_EQ(posts.size(), 1u);
  EXPECT_EQ(posts[0].path, "/analytics/sendRawDataBatch");
  EXPECT_EQ(*posts[0].headers.Find("x-zephra-cloud-api-key"), "local-android-logs");
  EXPECT_EQ(Story(), "s First_Launch App_Launch");

  const auto events = Events();
  EXPECT_EQ(events[0]["first_session_today"], Value(true));
  EXPECT_TRUE(events[0]["last_session_started"].IsNone());
  EXPECT_TRUE(events[1]["custom"].IsNone());
  EXPECT_EQ(events[2]["custom"], Value(Value::Map{{"level", 3}}));
  // The start of the session takes no number: First_Launch is 1 and App_Launch 2.
  EXPECT_EQ(events[2]["nth"], Value(2));
  EXPECT_EQ(events[2]["session_uuid"], events[0]["session_uuid"]);
  EXPECT_EQ(events[2]["at"], Value("2024-01-01 12:00:00"));
  for (const char* key :
       {"library_ver", "user_type", "app_ver", "platform", "bundle_id", "birth_date", "device_new",
        "device_timezone", "install_uuid", "device_uuid", "language", "os_ver", "data_conn", "has_push",
        "limit_advertising", "push_status", "uuid", "at_millis"}) {
    EXPECT_FALSE(events[1][key].IsNone()) << key;
  }
}

TEST_F(ClientTest, KeepsWhatCantBeSentAndSendsItOnce) {
  Launch();
  Run(2);
  SetOnline(false);
  std::string expected = "s";
  // Ten events are more than the default queue capacity of 7, so the test doesn't depend on all of
  // them fitting in memory.
  for (int i = 0; i < 10; ++i) {
    ZephraCloud::LogEvent("e" + std::to_string(i));
    expected += " e" + std::to_string(i);
    Run(1);
  }
  Leave();
  // 30 seconds are within the default grace of 60, so the session goes on and no c or s may
  // appear.
  ComeBack(30);
  Run(2);
  EXPECT_EQ(Story(), "s");
  SetOnline(true);
  Run(100);
  EXPECT_EQ(Story(), expected);
  const auto events = Events();
  EXPECT_EQ(events.front()["session_uuid"], events.back()["session_uuid"]);

  SetOnline(false);
  ZephraCloud::LogEvent("last");
  Leave();
  Kill();
  clock.Advance(3600);
  SetOnline(true);
  Launch();
  Run(5);
  EXPECT_EQ(Story(), expected + " last c s");
  // The start and ten events take positions 0 to 10, so last is at 11, the close at 12 and the new
  // start at 13. The close still belongs to the first session and carries the time of leaving,
  // which is also that of last.
  const auto later = Events();
  EXPECT_EQ(later[12]["session_uuid"], events[0]["session_uuid"]);
  EXPECT_EQ(later[12]["closed_at"], later[11]["at"]);
  EXPECT_NE(later[13]["session_uuid"], events[0]["session_uuid"]);
  EXPECT_EQ(later[13]["sec_since_last_session"], Value(3600));
}

// The system ends a game in the background before the post of its last events is under way.
TEST_F(ClientTest, KnowsThatWhoWasEndedInTheBackgroundHadLeft) {
  Launch();
  ZephraCloud::LogEvent("played");
  Run(2);
  Leave();
  ZephraCloud::LogEvent("left");
  // The default policy also writes the logs and the event counter to the disk, so both survive the
  // kill.
  ZephraCloud::SendLogsNow();
  Kill();
  clock.Advance(3600);
  Prepare();
  framework::Boot boot;
  AddTo(boot);
  boot.Run();
  // Logged after the boot but before the first focus, so no new session has begun yet. It still
  // gets number 3, after played and left.
  ZephraCloud::LogEvent("booted");
  engine::World::NotifyFocus(true);
  ZephraCloud::Current()->m_BatchedPerfEventInterval = {};
  Run(5);
  EXPECT_EQ(Story(), "s played left c booted s");
  const auto events = Events();
  EXPECT_EQ(events[2]["nth"], Value(2));
  EXPECT_EQ(events[4]["nth"], Value(3));
}

TEST_F(ClientTest, ForgetsWhoOptsOut) {
  Launch();
  Run(2);
  SetOnline(false);
  for (int i = 0; i < 10; ++i) ZephraCloud::LogEvent("secret");
  framework::PrivacyHelper::Instance().SetOptOut(true);
  SetOnline(true);
  // Forgets the posts from before the opt-out, so that a single later one would fail the test.
  posts.clear();
  ZephraCloud::LogEvent("secret");
  ZephraCloud::SendLogsNow();
  Leave();
  ComeBack(100);
  Run(100);
  Quit();
  EXPECT_FALSE(engine::Files::Exists(ZephraCloud::DataDirectory()));
  Launch();
  ZephraCloud::LogEvent("secret");
  Run(100);
  EXPECT_TRUE(posts.empty());
  // The start from before the opt-out is all that was ever sent. The ten events that waited
  // offline are gone.
  EXPECT_EQ(Story(), "s");
}

TEST_F(ClientTest, GoesOnWithoutSettingsOrKey) {
  Prepare();
  // LoadSettings() was not called, so this takes the way without settings, and logging must still
  // do no harm.
  ZephraCloud::SetupStaticEvents();
  ZephraCloud::LogEvent("nobody hears");
  Quit();

  Prepare();
  framework::GlobalContext::Environment().android.zephraCloudApiKey.clear();
  framework::Boot boot;
  AddTo(boot);
  boot.Run();
  EXPECT_TRUE(log.Contains("API key \"\" is invalid!"));
  // With no interval, StartPerfEvents() adds no batcher.
  ZephraCloud::Current()->m_BatchedPerfEventInterval = {};
  engine::World::NotifyFocus(true);
  ZephraCloud::LogEvent("waits");
  Run(100);
  Quit();
  EXPECT_TRUE(posts.empty());
  // This launch has a key again and sends what the run without one has left on the disk, including
  // the close from Quit().
  Launch();
  Run(5);
  EXPECT_EQ(Story(), "s waits c s");
}

TEST_F(ClientTest, AsksGettersForEachLog) {
  Launch();
  int level = 1;
  const auto fail = []() -> int { throw std::runtime_error("no idea"); };
  ZephraCloud::GetEventTemplate("step").Attribute("level", [&] { return level; });
  // A getter without a value and one that throws both leave their attribute out. The event goes
  // out all the same, and the exception ends up in the log.
  ZephraCloud::GetEventTemplate("step").Attribute("price", [] { return std::optional<float>(); });
  ZephraCloud::GetEventTemplate("step").Attribute("broken", fail);
  ZephraCloud::LogEvent("step");
  ZephraCloud::Dimensions().Set("store", [&] { return level * 10; });
  // Getters are asked when an event is logged: the first step keeps level 1, while the later ones
  // see 2 and a store of 20.
  level = 2;
  ZephraCloud::LogEvent("step", {{"more", true}});
  ZephraCloud::BuildEvent("other", "step").Attribute("level", 7).Dimension("hat", "red").LogNow();
  ZephraCloud::LogEvent("step");
  Run(2);
  const auto events = Events();
  ASSERT_EQ(events.size(), 5u);
  EXPECT_EQ(events[1]["custom"], Value(Value::Map{{"level", 1}}));
  EXPECT_EQ(events[2]["custom"], Value(Value::Map{{"level", 2}, {"more", true}}));
  EXPECT_EQ(events[2]["custom_dimensions"], Value(Value::Map{{"store", 20}}));
  EXPECT_EQ(events[3]["custom"], Value(Value::Map{{"level", 7}}));
  // The 7 given to the other event has not reached the template, but its hat dimension goes on
  // with the logs that follow.
  EXPECT_EQ(events[4]["custom"], Value(Value::Map{{"level", 2}}));
  EXPECT_EQ(events[4]["custom_dimensions"], Value(Value::Map{{"store", 20}, {"hat", "red"}}));
  EXPECT_TRUE(log.Contains("no idea"));
  EXPECT_TRUE(ZephraCloud::DeleteEventTemplate("step"));
}

using Advanced = ZephraCloud::Advanced;

TEST_F(ClientTest, CanBeRunByHand) {
  Launch();
  Run(2);
  const Session first = Advanced::ThisSession();
  ZephraCloud::LogEvent("a");
  // Writing the logs out leaves the session as it is; only with true, further down, does a new one
  // begin.
  Advanced::SendLogsToDisk();
  EXPECT_EQ(Advanced::ThisSession().ID, first.ID);
  Advanced::OverrideSchemaValue(Schema::Base::city_name, "Bern");
  Advanced::SendLogsToDisk(true);
  EXPECT_NE(Advanced::ThisSession().ID, first.ID);
  Run(100);
  EXPECT_EQ(Story(), "s a c s");
  EXPECT_EQ(Events().back()["city_name"], Value("Bern"));

  // Events are still collected but not posted, so b appears only after the uploading is started
  // again.
  Advanced::HaltBackgroundProcesses();
  ZephraCloud::LogEvent("b");
  Run(100);
  EXPECT_EQ(Story(), "s a c s");
  Advanced::StartPeriodicUploading(core::TimeInterval::OfSeconds(1));
  Run(2);
  EXPECT_EQ(Story(), "s a c s b");

  EXPECT_THROW(Advanced::Panic(true), QRTClientException);
  // After the panic nothing more is sent, so c must not appear however long the test waits.
  ZephraCloud::LogEvent("c");
  Run(100);
  EXPECT_EQ(Story(), "s a c s b");
}

}  // namespace
}  // namespace analytics
