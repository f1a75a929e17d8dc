#include "framework/AlertViewHelper.h"
#include "framework/GeoHelper.h"
#include "game/start/InitManager.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/FlightConfigTable.h"

namespace game {
namespace {

struct Alerts : engine::Object, framework::IAlertView {
  std::vector<std::string> shown;
  std::function<void()> accept;

  void ShowAlertView(const std::string& title, const std::string& message, const std::string& button,
                     std::function<void()> onAccept, const std::string&, std::function<void()>) override {
    shown.push_back(title + "|" + message + "|" + button);
    accept = std::move(onAccept);
  }
};

using FlightConfigTableTest = ConfigTest;

TEST_F(FlightConfigTableTest, AMissingTableEndsTheGameAfterOneAlert) {
  Alerts alerts;
  framework::AlertViewHelper::Instance().SetAlertViewAdapter(&alerts);
  Apply({{"GameConfig", ""}});
  EXPECT_NE(framework::GlobalContext::Flight().LastUpdateHash(), "");
  InitManager::SetCorvexInit();

  // What an older download lacks is in the tables that the game came with.
  FlightConfigTable game;
  game.Parse("GameConfig");
  EXPECT_EQ(game.GetValue("interstitialWinInterval", 7), 10);
  EXPECT_TRUE(alerts.shown.empty());

  FlightConfigTable later;
  later.Parse("Map12UnlockConfig");
  FlightConfigTable().Parse("Map13UnlockConfig");
  EXPECT_EQ(alerts.shown,
            std::vector<std::string>{
                "Map12UnlockConfigFlight Borken!|Please turn on network and restart the game|OK"});
  EXPECT_EQ(framework::GlobalContext::Flight().LastUpdateHash(), "");
  EXPECT_EQ(later.GetValue("anything", 7), 7);
  EXPECT_FALSE(engine::Frame::IsQuitAsked());
  alerts.accept();
  EXPECT_TRUE(engine::Frame::IsQuitAsked());
}

TEST_F(FlightConfigTableTest, SwitchesMayDependOnTheCountry) {
  Apply({{"EnableFeature",
          "pk_key,value,GeoFilteredCountries\n"
          "off,0,\non,2,jp\nall,1,\nalso,1,-\nsome,1,\"us,ca\"\nblank,1,\"us, ca\"\nodd,3,\nword,yes,\n"}});
  FlightConfigTable table;
  table.Parse("EnableFeature");
  const auto on = [&](std::string_view country) {
    framework::GeoHelper::Instance().SetCountryCode(std::string(country));
    std::string keys;
    for (const auto* key : {"off", "on", "all", "also", "some", "blank"}) {
      if (table.GetValueAfterGEOFiltered(key, false)) keys += std::string(key) + " ";
    }
    return keys;
  };
  EXPECT_EQ(on("US"), "on all also some blank ");
  EXPECT_EQ(on("CA"), "on all also some ");
  EXPECT_EQ(on("DE"), "on all also ");
  for (const auto* key : {"odd", "word", "missing"}) {
    EXPECT_TRUE(table.GetValueAfterGEOFiltered(key, true)) << key;
    EXPECT_FALSE(table.GetValueAfterGEOFiltered(key, false)) << key;
  }
}

}  // namespace
}  // namespace game
