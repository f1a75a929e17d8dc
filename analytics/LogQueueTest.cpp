#include <map>
#include <set>

#include "analytics/Advanced.h"
#include "analytics/ClientTest.h"
#include "analytics/LogQueue.h"
#include "core/device/GeoIP.h"
#include "engine/base/Random.h"
#include "engine/scene/Facts.h"

namespace analytics {
namespace {

using Advanced = ZephraCloud::Advanced;

std::vector<std::string> SpillFiles() {
  return engine::Files::List(ZephraCloud::DataDirectory() + "/logs");
}

TEST_F(ClientTest, PostsAtOnceWhenTheQueueIsFull) {
  Launch();
  Run(2);
  posts.clear();
  for (int i = 0; i < 6; ++i) ZephraCloud::LogEvent("e");
  Run(1);
  EXPECT_TRUE(posts.empty());
  ZephraCloud::LogEvent("e");
  Run(1);
  EXPECT_EQ(posts.size(), 1u);

  // One that fails is left alone until the interval is over.
  isFailing = true;
  for (int i = 0; i < 20; ++i) {
    ZephraCloud::LogEvent("f");
    Run(1);
  }
  EXPECT_EQ(refused.size(), 1u);
  EXPECT_LT(std::stoi(engine::Facts::Get("logs_waiting").value()), 7);  // the others are on the disk
  isFailing = false;
  Run(50);
  EXPECT_EQ(Events().size(), 28u);
}

TEST_F(ClientTest, GoesOnAfterAFailureThoughEachLogFillsTheQueue) {
  Launch();
  ZephraCloud::Current()->m_LogQueueCapacity = 1;
  Leave();
  ComeBack(1);
  Run(2);
  isFailing = true;
  for (int i = 0; i < 3; ++i) {
    ZephraCloud::LogEvent("late");
    Run(1);
  }
  isFailing = false;
  Run(100);
  EXPECT_TRUE(Story().ends_with("late late late")) << Story();
}

TEST_F(ClientTest, LooksForTheCountryUntilItIsFound) {
  Launch();
  Run(2);
  core::DeviceSpy::GeoIP::SetService({.address = "http://backend/geo"});
  isFailing = true;
  Run(50);
  isFailing = false;
  framework::LocalBackend::Get().AddRaw("/geo", [](const auto&, const engine::HttpAnswer& answer) {
    answer.Send({.body = R"({"result": {"countryCode": "IS"}})"});
  });
  Run(50);
  ZephraCloud::LogEvent("e");
  Run(50);
  EXPECT_EQ(Events().back()["country"], engine::Value("is"));
}

TEST_F(ClientTest, AsksForTheCountryOnceALaunchWhereItGetsOldAtOnce) {
  Launch();
  Run(2);
  int askedNum = 0;
  framework::LocalBackend::Get().AddRaw("/geo", [&](const auto&, const engine::HttpAnswer& answer) {
    ++askedNum;
    answer.Send({.body = R"({"result": {"countryCode": "IS"}})"});
  });
  core::DeviceSpy::GeoIP::SetService({.address = "http://backend/geo"});
  ZephraCloud::Current()->m_GeoIPRequestInterval = {};
  Run(600);
  EXPECT_EQ(askedNum, 1);
}

TEST_F(ClientTest, LivesWithAFullDisk) {
  Launch();
  Run(2);
  SetOnline(false);
  {
    const engine::DiskFault fault;
    for (int i = 0; i < 20; ++i) ZephraCloud::LogEvent("kept");
    Leave();
  }
  EXPECT_TRUE(SpillFiles().empty());
  ComeBack(1);
  Leave();
  EXPECT_EQ(SpillFiles().size(), 1u);
  Kill();
  SetOnline(true);
  Launch();
  Run(5);
  EXPECT_EQ(Events().size(), 23u);
  EXPECT_TRUE(SpillFiles().empty());
}

TEST_F(ClientTest, LeavesRoomOnTheDisk) {
  Prepare();
  SpilledLogs logs(ZephraCloud::DataDirectory() + "/logs");
  for (size_t i = 0; i < SpilledLogs::kMostFiles + 5; ++i) {
    logs.TryWrite({i}, true);
    clock.Advance(1);
  }
  EXPECT_EQ(SpillFiles().size(), SpilledLogs::kMostFiles);
  EXPECT_EQ(logs.ReadNext(), "[5]");
}

TEST_F(ClientTest, ReadsWhateverLiesInItsFolder) {
  Prepare();
  const std::string folder = ZephraCloud::DataDirectory() + "/logs/";
  const auto log = [](const char* id) {
    return std::string(R"({"type":"e","name":"old","at_millis":1,"uuid":")") + id + "\"}";
  };
  engine::Files::Write(folder + "1", "");
  engine::Files::Write(folder + "2", "[{");
  engine::Files::Write(folder + "3",
                       "[" + log("a") + ",5,\"" + engine::Replace(log("b"), "\"", "\\\"") + "\"]");
  engine::Files::Write(folder + "4", "[" + log("a") + "]");
  Launch();
  Run(60);
  EXPECT_EQ(Story(), "old old s");
  EXPECT_TRUE(SpillFiles().empty());
}

// Everything that can happen to logs, in any order. What was on the disk when the program was killed must
// arrive, and nothing may arrive twice from the same run.
TEST_F(ClientTest, LosesNothingWhateverHappens) {
  engine::Random random(23);
  std::set<std::string> unsaved;  // since the last time in the background
  std::set<std::string> expected;
  int count = 0;
  int kills = 0;
  bool isAway = false;
  const auto logEvent = [&] {
    const std::string name = std::to_string(++count);
    unsaved.insert(name);
    ZephraCloud::LogEvent(name);
  };
  std::map<std::string, int> arrivals;  // in this run
  size_t seen = 0;
  const auto checkPosts = [&] {
    for (; seen < posts.size(); ++seen) {
      const engine::Value body = *engine::ReadJson(posts[seen].body);
      const engine::Value::List single{body};
      for (const engine::Value& log : body["data"].IsNone() ? single : body["data"].Items()) {
        ASSERT_EQ(++arrivals[log["uuid"].Format()], 1) << log["name"].Format();
      }
    }
  };

  Launch();
  for (int step = 0; step < 6000; ++step) {
    switch (random.Range(0, 16)) {
      default:
        if (!isAway) logEvent();
        break;
      case 0: isFailing = !isFailing; break;
      case 1: SetOnline(random.Range(0, 3) > 0); break;
      case 2: ZephraCloud::SendLogsNow(static_cast<EgressFailurePolicy>(random.Range(0, 2) * 3)); break;
      case 3: Advanced::SendLogsToDisk(); break;
      case 4:
      case 5:
        if (isAway) {
          ComeBack(random.Range(0, 100));
        } else {
          Leave();
          expected.merge(unsaved);
          unsaved.clear();
        }
        isAway = !isAway;
        break;
      case 6: Run(random.Range(0, 60), 1); break;
      case 7:
        if (random.Range(0, 10) > 0) break;
        checkPosts();
        Kill();
        arrivals.clear();
        unsaved.clear();
        isAway = false;
        ++kills;
        Launch();
        break;
    }
    Run(random.Range(0, 5) * 0.1);
    checkPosts();
    if (HasFatalFailure()) return;
  }
  expected.merge(unsaved);
  if (isAway) ComeBack(1);
  isFailing = false;
  SetOnline(true);
  // Logs on the disk come back once something was sent, which the game sees to.
  for (int i = 0; i < 20; ++i) {
    ZephraCloud::LogEvent("end");
    Run(50, 1);
  }
  for (const engine::Value& event : Events()) expected.erase(event["name"].Format());
  EXPECT_GT(kills, 20);
  EXPECT_GT(count, 1000);
  EXPECT_TRUE(expected.empty()) << expected.size() << " lost, as " << *expected.begin();
  EXPECT_TRUE(SpillFiles().empty());
}

}  // namespace
}  // namespace analytics
