#include "engine/base/Preferences.h"
#include "game/services/PerUserSLED.h"
#include "game/tables/ConfigTest.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

class PerUserSLEDTest : public ConfigTest {
 protected:
  // A run in which the game remembers that many freezes.
  void StartAfter(int freezes, const char* version = "1.0") {
    if (framework::GlobalContext::Instance()) End();
    engine::Device::Current().applicationVersion = version;
    engine::Preferences::SetInt("TotalUserPerceivedANRCount", freezes);
    Start();
    PerUserSLED::Init();
  }
};

TEST_F(PerUserSLEDTest, SparesTheDeviceFromTheStartAfterTheLastFreezeThatWasOneTooMany) {
  StartAfter(3);  // those before the first run don't count
  StartAfter(7);
  StartAfter(7);
  EXPECT_FALSE(PerUserSLED::bActive());
  StartAfter(8);
  EXPECT_FALSE(PerUserSLED::bActive());
  EXPECT_FALSE(WeakDevice::Is());
  StartAfter(8);
  EXPECT_TRUE(PerUserSLED::bActive());
  EXPECT_TRUE(WeakDevice::Is());
  EXPECT_EQ(PerUserSLED::strUserSLEDState(), "user_sled");
  StartAfter(8, "1.1");  // which may have mended it
  EXPECT_FALSE(PerUserSLED::bActive());
}

TEST_F(PerUserSLEDTest, WhoDoesntWantItIsAskedLessOftenButNotTwice) {
  StartAfter(0);
  StartAfter(10);
  StartAfter(10);
  ASSERT_TRUE(PerUserSLED::bCanUserOptOut());
  PerUserSLED::DisableStabilityMode();
  EXPECT_TRUE(PerUserSLED::bActive());  // until the game starts anew
  StartAfter(11);
  EXPECT_EQ(PerUserSLED::strUserSLEDState(), "opt_out");
  StartAfter(12);
  StartAfter(12);
  EXPECT_TRUE(PerUserSLED::bActive());
  EXPECT_FALSE(PerUserSLED::bCanUserOptOut());
}

}  // namespace
}  // namespace game
