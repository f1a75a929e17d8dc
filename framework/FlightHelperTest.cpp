#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/HttpServer.h"
#include "engine/net/Reachability.h"
#include "framework/FlightHelper.h"
#include "framework/FlightServerResponseParser.h"
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"
#include "framework/HttpRequest.h"
#include "framework/Paths.h"
#include "framework/ProgressionHelper.h"
#include "framework/SaveKeys.h"

namespace framework {
namespace {

struct Listener : engine::Object {
  std::string story;
  void OnDownloaded(OnFlightDownloadedEvent& event) {
    story += engine::Format("downloaded {0} {1} {2}, ", event.isSuccess, event.flightNumber, event.error);
  }
  void OnUpdate() { story += "update, "; }
};

class FlightHelperTest : public FrameworkTest {
 protected:
  // What the backend serves: one table with one value.
  static std::string Reply(int number, const std::string& money) {
    FlightWriter flight;
    flight.AddTable("GameConfig", "pk_key,value\nstartMoney," + money + "\n", "test");
    return flight.Write(number);
  }
  static int StartMoney() { return FlightHelper::GetValue<int>("GameConfig", "startMoney", "value", -1); }
  static std::string CachePath() { return Paths::Combine(Paths::FlightCacheDirectory(), "flight.txt"); }
  void Listen() {
    EventCenter::RegisterEvent<OnFlightDownloadedEvent, &Listener::OnDownloaded>(&listener);
    EventCenter::RegisterEvent<OnFlightUpdateEvent, &Listener::OnUpdate>(&listener);
  }

  Listener listener;
};

TEST_F(FlightHelperTest, BeginsWithTheBuiltInTextAndGoesOnWithTheDownload) {
  // Over the network, from a backend on this machine.
  std::string hash;
  engine::HttpServer server([&](const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
    EXPECT_EQ(query.path, "/flight2/getData");
    hash = *query.fields.Find("lastUpdateHash");
    answer.Send({.body = hash.empty() ? Reply(12, "70") : R"({"status":"skip"})"});
  });
  const auto play = [&] {
    engine::Http::SetTransport(std::make_unique<engine::CurlTransport>());
    HttpRequest::SetBackend(server.Address());
    Listen();
    Boot().Run();
    for (int i = 0; i < 2000 && GlobalContext::Flight().DownloadCount() == 0; ++i) {
      server.Step();
      RunFrames();
    }
  };
  EXPECT_EQ(FlightHelper::GetValue<int>("GameConfig", "interstitialWinInterval", "value", -1), 10);
  EXPECT_EQ(StartMoney(), -1);
  play();
  EXPECT_EQ(std::exchange(listener.story, {}), "downloaded True 12 , update, ");
  EXPECT_EQ(StartMoney(), 70);

  End();
  EXPECT_EQ(StartMoney(), 70);
  EXPECT_EQ(GlobalContext::Flight().FlightNumber(), 12);
  play();
  EXPECT_EQ(hash, GlobalContext::Flight().LastUpdateHash());
  EXPECT_EQ(std::exchange(listener.story, {}), "downloaded True 12 Flight skip download, ");

  // Another version of the game brings tables of its own, and needs all of the configuration anew.
  End();
  engine::Device::Current().applicationVersion = "9.9";
  EXPECT_EQ(StartMoney(), -1);
  play();
  EXPECT_EQ(hash, "");
  EXPECT_EQ(StartMoney(), 70);
}

TEST_F(FlightHelperTest, ADamagedCacheIsDropped) {
  backend = [](const engine::HttpQuery&) { return Reply(12, "70"); };
  Start();
  End();
  engine::Files::Write(CachePath(), "{\"status\":\"ok\",\"resu");
  EXPECT_EQ(FlightHelper::GetValue<int>("GameConfig", "interstitialWinInterval", "value", -1), 10);
  EXPECT_FALSE(engine::Files::Exists(CachePath()));
  EXPECT_EQ(GlobalContext::Flight().LastUpdateHash(), "");
}

TEST_F(FlightHelperTest, WhatWasDamagedIsDownloadedAnew) {
  backend = [](const engine::HttpQuery& query) {
    const std::string* hash = query.fields.Find("lastUpdateHash");
    return hash && !hash->empty() ? R"({"status":"skip"})" : Reply(12, "70");
  };
  Start();
  End();
  engine::Files::Write(CachePath(), "{\"status\":\"ok\",\"resu");
  Start();
  RunFrames(2);
  EXPECT_EQ(StartMoney(), 70);
}

TEST_F(FlightHelperTest, WhoeverStartsWithoutANetworkGetsItOnceThereIsOne) {
  engine::SetReachability(engine::Reachability::None);
  backend = nullptr;
  Start();
  backend = [](const engine::HttpQuery&) { return Reply(12, "70"); };
  RunFrames(100);
  EXPECT_EQ(StartMoney(), -1);
  engine::SetReachability(engine::Reachability::LocalNetwork);
  RunFrames(3);
  EXPECT_EQ(StartMoney(), 70);
}

TEST_F(FlightHelperTest, WhatCannotBeUsedLeavesTheOldOneInForce) {
  backend = [](const engine::HttpQuery&) { return Reply(12, "70"); };
  Start();
  Listen();
  FlightHelper& flight = GlobalContext::Flight();
  const auto held = FlightHelper::GetTableData("GameConfig");

  backend = [](const engine::HttpQuery&) { return R"({"result":{"flight":13}})"; };
  flight.DownloadFlight();
  RunFrames(2);
  EXPECT_EQ(listener.story, "");
  backend = nullptr;
  flight.DownloadFlight();
  RunFrames(2);
  EXPECT_EQ(std::exchange(listener.story, {}), "downloaded False 12 503:HTTP error 503, ");
  EXPECT_EQ(StartMoney(), 70);

  GlobalContext::Environment().autoApplyDownloadedFlight = false;
  backend = [](const engine::HttpQuery&) { return Reply(14, "80"); };
  flight.DownloadFlight();
  RunFrames(2);
  EXPECT_EQ(std::exchange(listener.story, {}), "downloaded True -2 , ");
  EXPECT_EQ(StartMoney(), 70);
  flight.ApplyNewDownloadedData();
  flight.ApplyNewDownloadedData();
  EXPECT_EQ(listener.story, "downloaded True 14 , update, ");
  EXPECT_EQ(StartMoney(), 80);
  EXPECT_EQ(held->GetValue<int>("startMoney", "value"), 70);
}

TEST_F(FlightHelperTest, ReleaseBuildsAskForTheLiveOne) {
  std::string asked;
  backend = [&](const engine::HttpQuery& query) {
    asked = *query.fields.Find("flight");
    return Reply(12, "70");
  };
  Start();
  EXPECT_EQ(asked, "test");
  EXPECT_EQ(GlobalContext::Flight().FlightNumberForLogging(), -1);
  engine::Device::Current().isDevelopmentBuild = false;
  GlobalContext::Flight().DownloadFlight();
  RunFrames(2);
  EXPECT_EQ(asked, "live");
  EXPECT_EQ(GlobalContext::Flight().FlightNumberForLogging(), 12);
  GlobalContext::Flight().DebugDownloadCertainFlight({}, 33);
  RunFrames(2);
  GlobalContext::Flight().DownloadFlight();
  RunFrames(2);
  EXPECT_EQ(asked, "33");
}

TEST_F(FlightHelperTest, OnlyTheEditorChangesCells) {
  const auto interval = [] {
    FlightHelper& flight = GlobalContext::Flight();
    flight.SetFlightValue("GameConfig", "interstitialWinInterval", "value", "99");
    return flight.GetFlightValue<int>("GameConfig", "interstitialWinInterval", "value");
  };
  EXPECT_EQ(interval(), 10);
  engine::Device::Current().isEditor = true;
  EXPECT_EQ(interval(), 99);
}

TEST_F(FlightHelperTest, RowsAreReadAsTheyAreWritten) {
  const auto parse = [](const std::string& rows) {
    return FlightServerResponseParser::ParseFlight(R"({"result":{"flight":"12","summaryData":[)" + rows +
                                                   "]}}")
        .tables;
  };
  const auto tables = parse(R"({"dataType":"A","dataValue":"price=1;"},
      {"dataType":"A","dataValue":"pk_id=b;price=1=2;name=;lost=9"},
      {"dataType":"B","dataValue":"pk_id"},
      {"dataType":"A","dataValue":"pk_id=a;price=x;on=1;"},
      {"dataType":"A","dataValue":"pk_id=b;price=7;"})");
  const FlightTableData& table = **tables.Find("A");
  std::string keys;
  for (const FlightRowData& row : table) keys += row.Key();
  EXPECT_EQ(keys, "ba");
  EXPECT_EQ(table.GetValue<int>("b", "price"), 7);
  EXPECT_TRUE(table.GetRowData("a").GetValue<bool>("on"));
  EXPECT_EQ((*tables.Find("B"))->Count(), 1);
  EXPECT_THROW(table.GetRowData("c"), std::out_of_range);
  TakeLog();
  EXPECT_EQ(table.GetValue<int>("a", "price", 3), 3);
  EXPECT_EQ(table.GetValue<int>("a", "size", 3), 3);
  EXPECT_EQ(table.GetValue<int>("c", "size", 3), 3);
  EXPECT_EQ(table.GetValue<int>("c", "size", 3, false), 3);
  EXPECT_EQ(TakeLog(),
            "Flight> Get flight value error: tableName=A, key=a, column=price, data=x, error=\"x\" is no "
            "whole number\nFlight> Column a.size doesn't exist\nFlight> Value A.c doesn't exist\n");
  EXPECT_ANY_THROW(parse(R"({"dataType":"A","dataValue":"pk_id=a;;"})"));
  EXPECT_ANY_THROW(parse(R"({"dataType":"A"})"));
}

TEST_F(FlightHelperTest, TablesThatTheFormCannotHoldAreRefused) {
  const std::pair<const char*, const char*> cases[] = {
      {"pk_id,link\na,\"x;y\"", "t.csv:2: link: \"x;y\" must hold neither \";\" nor \"=\""},
      {"pk_id,link\na,\n\nb,?id=3", "t.csv:4: link: \"?id=3\" must hold neither \";\" nor \"=\""},
      {"pk_id,price\na,1\na,2", "t.csv:3: there are two rows \"a\""},
      {"pk_id,price\na,1,2", "t.csv:2: there are 3 cells, but 2 columns"},
      {"pk_id,price,price\n", "t.csv:1: there are two columns \"price\""},
      {"id,price\n", "t.csv:1: the first column is the key: its name begins with \"pk_\""},
      {"pk_id,name\na,\"x", "t.csv:1: line 2: the quotes are never closed"},
  };
  for (const auto& [csv, sentence] : cases) {
    try {
      FlightWriter().AddTable("t", csv, "t.csv");
      ADD_FAILURE() << csv;
    } catch (const std::exception& error) {
      EXPECT_STREQ(error.what(), sentence);
    }
  }
}

TEST_F(FlightHelperTest, ItemsUnlockByProgress) {
  FlightWriter writer;
  writer.AddTable("ProgressionUnlocks",
                  "pk_id,unlockType,unlockValue,itemType,itemId,displayName,assetName\n"
                  "0,3,1,1,10,Hat,hat\n1,3,2,1,11,Cap,cap\n2,4,1,1,12,Cape,cape\n",
                  "test");
  backend = [&](const engine::HttpQuery&) { return writer.Write(); };
  auto& progression = ProgressionHelper::Instance();
  EXPECT_FALSE(progression.IsUnlocked(1, 10));
  Start();
  EXPECT_FALSE(progression.IsUnlocked(1, 10));
  progression.IncreaseProgress(3);
  EXPECT_TRUE(progression.IsUnlocked(1, 10));
  EXPECT_FALSE(progression.IsUnlocked(1, 11));
  progression.IncreaseProgress(3);
  EXPECT_EQ(progression.GetAllUnlockedItems(3).size(), 2u);
  EXPECT_FALSE(progression.IsUnlocked(9, 9));
}

}  // namespace
}  // namespace framework
