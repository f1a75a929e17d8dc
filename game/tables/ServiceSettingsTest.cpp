#include "game/tables/ConfigTest.h"
#include "game/tables/ServiceSettings.h"

namespace game {
namespace {

using ServiceSettingsTest = ConfigTest;

TEST_F(ServiceSettingsTest, WhatMakesNoSenseIsLoggedAndTheDefaultCounts) {
  Apply({{"GameConfig", "pk_key,value,other\nhour,-1,7\nword,x,x\n"}, {"Own", "pk_key,value\nhour,8\n"}});
  const auto hour = [](const ServiceSettings& settings) { return settings.Get("hour", 9, Between(0, 23)); };
  EXPECT_EQ(hour({"Own", ""}), 8);
  EXPECT_EQ(hour({"", "other"}), 7);
  EXPECT_EQ(TakeLog(), "");

  const ServiceSettings settings("", "");
  EXPECT_EQ(hour(settings), 9);
  EXPECT_NE(TakeLog().find("key = GameConfig.hour, column = value"), std::string::npos);
  EXPECT_EQ(settings.GetIfThere("word", 3), 3);
  EXPECT_NE(TakeLog(), "");
  EXPECT_EQ(settings.GetIfThere("missing", 3), 3);
  EXPECT_EQ(TakeLog(), "");
  EXPECT_EQ(settings.Get("missing", 3), 3);
  EXPECT_NE(TakeLog().find("missing"), std::string::npos);
}

}  // namespace
}  // namespace game
