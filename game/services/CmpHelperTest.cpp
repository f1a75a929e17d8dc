#include <gtest/gtest.h>

#include "engine/base/Preferences.h"
#include "framework/EventCenter.h"
#include "framework/PrivacyHelper.h"
#include "game/services/CmpHelper.h"
#include "game/services/ConsentEvents.h"
#include "game/tables/ConfigTest.h"
#include "platform/AndroidBridge.h"
#include "platform/ads/AdScript.h"

namespace game {
namespace {

class CmpHelperTest : public ConfigTest {
 protected:
  // "+" where advertisements may know the player, "-" where not, "!" when the start goes on.
  std::string Ask(const std::string& locale, const std::string& answer, int frames = 70) {
    Apply({{"EnableFeature", "pk_key,value\nEnableCmpHelper,1\n"}});
    engine::Device::Current().locale = locale;
    platform::AdScript::Current().consent = answer;
    std::string story;
    framework::EventCenter::RegisterEvent<OnConsentEvent>(
        {&CmpHelper::Instance(), [&](OnConsentEvent& event) { story += event.IsPersonalised ? "+" : "-"; }});
    CmpHelper::Instance().Init([&](bool) { story += "!"; });
    RunFrames(frames);
    End();
    return story;
  }
};

TEST_F(CmpHelperTest, OnlyAYesIsAYes) {
  EXPECT_EQ(Ask("en-US", "ask"), "-+!");  // nobody has to be asked
  EXPECT_EQ(Ask("de-DE", "silent", 40), "-");
  EXPECT_EQ(Ask("de-DE", "silent"), "-!");
  EXPECT_EQ(Ask("de-DE", "fail"), "--!");
  EXPECT_EQ(Ask("de-DE", "no"), "--!");
  engine::Preferences::DeleteAll();
  EXPECT_EQ(Ask("de-DE", "yes"), "-+!");
  framework::PrivacyHelper::Instance().SetOptOut(true);
  EXPECT_EQ(Ask("de-DE", "yes"), "--!") << "he doesn't want to be followed by anybody";
}

TEST_F(CmpHelperTest, ComparesWholeNumbersOfHouses) {
  for (const auto& [houses, isMeant] : {std::pair("1~11301.13010~dv.1301", false), {"1~7.1301~dv.", true}}) {
    platform::AndroidBridge::Define("com.brimvel.corvex.cmp.CmpPlugin")
        .On("fetchAdditionalConsent", [houses = std::string(houses)] { return houses; });
    engine::Preferences::DeleteAll();
    EXPECT_EQ(Ask("de-DE", "no"), isMeant ? "-+!" : "--!") << houses;
  }
}

}  // namespace
}  // namespace game
