/*
 * Plays whole runs of the game against the older loggers and reads back what the backend got.
 * Events have to outlive bad files and a restart, errors are reported once per app version, and a
 * crash text is sent once though it comes twice. The tests share the client fixture, whose Launch,
 * Run and Quit stand for runs of the program.
 */
#include "analytics/BvCrashLoggerHelper.h"
#include "analytics/BvErrorLoggerHelper.h"
#include "analytics/BvLogsHelper.h"
#include "analytics/ClientTest.h"
#include "analytics/ServerLog.h"
#include "engine/base/Preferences.h"
#include "framework/Paths.h"
#include "framework/PrivacyHelper.h"
#include "platform/AndroidBridge.h"

namespace analytics {
namespace {

// The older logs that the backend has, by one of their fields.
std::string Kept(const std::vector<engine::Value>& events, const char* type, const char* field) {
  // One line per match, in the order received, so a comparison checks order and number at once.
  std::string kept;
  for (const engine::Value& event : events) {
    if (event["type"] == engine::Value(type)) kept += event[field].Format() + "\n";
  }
  return kept;
}

std::string FileOf(int id) {
  return framework::Paths::DocumentsDirectory() + "/bvSessionLog_" + std::to_string(id);
}

TEST_F(ClientTest, WritesOlderEventsAsLines) {
  engine::Device::Current().model = "phone 5";
  Launch();
  Run(1);
  auto& logs = BvLogsHelper::Instance();
  logs.LogEventAsync("Level Up", "Game Play");
  // With parameters the line also carries device, date, time and an id. Case and spaces are lost
  // on the way: "1 0" ends up as "10".
  logs.LogEventAsync("Buy", "Shop", BvLogsHelper::Parameters{{"Coins", "1 0"}});
  Run(2);
  const std::string kept = Kept(Events(), "log", "log");
  EXPECT_TRUE(
      kept.starts_with("event_category=gameplay;;;event_name=levelup\n"
                       "event_category=shop;;;event_name=buy;;;device=phone5;;;startdate=2024-01-01;;;"
                       "starttime=12-00-01;;;uniqueid="))
      << kept;
  EXPECT_TRUE(kept.ends_with(";;;coins=10\n")) << kept;
}

TEST_F(ClientTest, SendsAllOlderEventsWhateverBecameOfTheirFiles) {
  Launch();
  Run(1);
  // Offline, the five events wait in files 0 to 4.
  SetOnline(false);
  for (const char* name : {"a", "b", "c", "d", "e"}) BvLogsHelper::Instance().LogEventAsync(name, "x");
  // Spoils a, b and d in three ways: no file, an empty one and one that can't be read. Only c and
  // e can still be sent, and the bad ones must not hold them up.
  engine::Files::Delete(FileOf(0));
  engine::Files::Write(FileOf(1), "");
  engine::Files::Write(FileOf(3), "rubbish");
  engine::Preferences::Flush();
  Quit();
  SetOnline(true);
  Launch();
  Run(2);
  EXPECT_EQ(Kept(Events(), "log", "log"),
            "event_category=x;;;event_name=c\nevent_category=x;;;event_name=e\n");
  // Sending goes on as usual after the spoiled files.
  BvLogsHelper::Instance().LogEventAsync("f", "x");
  Run(1);
  EXPECT_TRUE(Kept(Events(), "log", "log").ends_with("=f\n"));

  SetOnline(false);
  BvLogsHelper::Instance().LogEventAsync("secret", "x");
  framework::PrivacyHelper::Instance().SetOptOut(true);
  // "f" had number 5, so "secret" would be number 6; after the opt-out its file must not be there.
  EXPECT_FALSE(engine::Files::Exists(FileOf(6)));
}

TEST_F(ClientTest, ReportsEachErrorOnceAVersion) {
  Launch();
  Run(1);
  isFailing = true;
  BvErrorLoggerHelper::Instance().Log("first");
  Run(1);
  isFailing = false;
  // With the failed attempt that makes four calls for two texts, yet each is counted once.
  for (const char* error : {"second", "first", "second"}) BvErrorLoggerHelper::Instance().Log(error, "info");
  Run(2);
  EXPECT_EQ(Kept(Events(), "error", "errorDescription"), "first\nsecond\n");
  EXPECT_NE(Kept(Events(), "error", "additionalInfo").find("info,Device ID="), std::string::npos);
  Quit();
  Launch();
  Run(1);
  // A restart doesn't make a known error new again.
  BvErrorLoggerHelper::Instance().Log("first");
  Run(1);
  EXPECT_EQ(Kept(Events(), "error", "errorDescription"), "first\nsecond\n");
  Quit();
  // A new app version does, so "first" is expected a second time.
  engine::Device::Current().applicationVersion = "2.0";
  Launch();
  Run(1);
  BvErrorLoggerHelper::Instance().Log("first");
  Run(1);
  EXPECT_EQ(Kept(Events(), "error", "errorDescription"), "first\nsecond\nfirst\n");
}

TEST_F(ClientTest, ForwardsCrashTexts) {
  Launch();
  Run(1);
  std::string answers;
  BvCrashLoggerHelper::Instance().onLogFinishedCallback = [&](bool isSuccess, const std::string& result,
                                                              const std::string&) {
    // Fourteen characters are enough to tell the backend's JSON from the helper's own answer.
    answers += engine::Format("{0} {1}\n", isSuccess, result.substr(0, 14));
  };
  // The second, equal text is answered with success too, but by the helper: the backend has one
  // crash only.
  for (int i = 0; i < 2; ++i) {
    platform::AndroidBridge::SendMessage("CorvexReceiver", "OnSendCrashLog", "it fell");
    Run(1);
  }
  EXPECT_EQ(answers, "True {\"status\":\"ok\"\nTrue BvCrashLoggerH\n");
  EXPECT_EQ(Kept(Events(), "crash", "crashLog"), "buildVersion=1.4.11; description=it fell\n");
}

}  // namespace
}  // namespace analytics
