#include "engine/ui/Canvas.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/hud/IAPPurchaseAnimLoader.h"
#include "game/shop/ShopEvents.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using IAPPurchaseAnimLoaderTest = framework::FrameworkTest;

TEST_F(IAPPurchaseAnimLoaderTest, CelebratesWhereTheDeviceCan) {
  Start();
  engine::SceneObject& screen = engine::SceneObject::Create("Screen");
  screen.Add<engine::Canvas>();
  screen.Add<IAPPurchaseAnimLoader>();
  for (const bool isWeak : {true, false}) {
    WeakDevice::Set(isWeak);
    framework::EventCenter::PostEvent<OnPlayWelcomePackAnim>();
    RunFrames(2);
    EXPECT_EQ(screen.Children().size(), isWeak ? 0 : 1);
  }
  engine::Input::Press({100, 100});
  RunFrames(2);
  EXPECT_TRUE(screen.Children().empty()) << "he has seen enough";
}

}  // namespace
}  // namespace game
