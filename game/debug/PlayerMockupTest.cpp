/*
 * Walks a Player_mockup with a held stick and checks its path and the camera's.
 */
#include "engine/scene/SceneObject.h"
#include "engine/ui/Input.h"
#include "framework/FrameworkTest.h"
#include "game/debug/Player_mockup.h"

namespace game {
namespace {

using PlayerMockupTest = framework::FrameworkTest;

TEST_F(PlayerMockupTest, WalksAsTheCameraSeesItAndTakesThatAlong) {
  Start();
  engine::SceneObject& camera = engine::SceneObject::Create("Rig");
  engine::SceneObject& person = engine::SceneObject::Create("Person");
  person.Add<Player_mockup>([&](Player_mockup& player) { player.camtransform = &camera; });
  engine::Input::HoldStick({0, 1});
  RunFrames(10);
  // Vertical 1 becomes direction x = -1, so x falls and z stays 0. The released frame lets the
  // camera, which copies before each step, catch up.
  engine::Input::HoldStick({});
  RunFrames(1);
  const glm::vec3 place = person.Position();
  EXPECT_LT(place.x, -0.5f);
  EXPECT_EQ(place.z, 0);
  EXPECT_EQ(camera.Position(), place);
  RunFrames(5);
  EXPECT_EQ(person.Position(), place);
}

}  // namespace
}  // namespace game
