/*
 * Checks that a disabled component leaves a configured feature as it is, and that an enabled one
 * overrides it, also after a download event.
 */
#include "engine/scene/SceneObject.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/debug/FeatureOverrides.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

TEST_F(ConfigTest, ATriedSceneHasItsOwnFeaturesAlsoAfterADownload) {
  const auto isExpanding = [] {
    return framework::FlightHelper::GetValue<int>("EnableFeature", "EnableExpansion", "value", -1, false);
  };
  engine::Device::Current().isEditor = true;
  const char* configuration = "pk_key,value\nEnableExpansion,1\n";
  Apply({{"EnableFeature", configuration}});
  const auto add = [](bool isEnabled) {
    // The switches are set in this callback, which has to run before OnCreated() reads them.
    engine::SceneObject::Create("Features").Add<UnitTest>([=](UnitTest& features) {
      features.enableUnitTest = isEnabled;
      features.enableExpansion = false;
    });
  };
  add(false);
  EXPECT_EQ(isExpanding(), 1);
  add(true);
  EXPECT_EQ(isExpanding(), 0);
  // Puts the 1 back as a new configuration would. The 0 expected below can then only come from the
  // event's handler.
  framework::GlobalContext::Flight().SetFlightValue("EnableFeature", "EnableExpansion", "value", "1");
  framework::OnFlightDownloadedEvent downloaded;
  framework::EventCenter::PostEvent(downloaded);
  EXPECT_EQ(isExpanding(), 0);
}

}  // namespace
}  // namespace game
