#include "engine/picture/Camera.h"
#include "engine/picture/Sprite.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

class GuideArrowTest : public StationTest {};

// Nobody notices an arrow over a pad of which only a corner looks in.
TEST_F(GuideArrowTest, LeadsToWhatIsHardlySeenAtTheEdge) {
  auto& eye = engine::SceneObject::Create("Eye").Add<engine::Camera>();
  eye.Owner().SetPosition({0, 0, -40});
  AddPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.guideArrow = &engine::SceneObject::Create("Arrow");
  auto& pad = engine::SceneObject::Create("Pad").Add<engine::Sprite>();
  const auto isLedTo = [&](float x) {
    pad.Owner().SetPosition({x, 0, 0});
    Wait(3);
    EXPECT_TRUE(pad.IsOnScreen()) << x;
    return player.guideArrow->IsActive();
  };
  float edge = 0;
  while (eye.ToScreen({edge, 0, 0}).x < static_cast<float>(eye.PictureSize().x)) edge += 0.05f;
  player.SetTargetGuideArrowRenderer(&pad);
  EXPECT_FALSE(isLedTo(edge - 0.2f));
  EXPECT_TRUE(isLedTo(edge + 0.1f));
}

}  // namespace
}  // namespace game
