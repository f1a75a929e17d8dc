#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "game/store/stations/SeeThrough.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

TEST_F(StationTest, AStandAndTheBoardOverItGrowThinWhileThePlayerIsBehindThem) {
  engine::SceneObject& eye = engine::SceneObject::Create("Eye");
  eye.SetForward({0, -0.6f, -0.8f});
  eye.Add<engine::Camera>();
  engine::SceneObject& player = AddPlayer().Owner();
  const auto& stand = Add<engine::Model>("object Stand\n  Model\n  SeeThrough Width=4 Height=3 Pane=-0.8\n");
  const auto& board = Add<engine::Model>(
      "object Board at 0 2.8 0\n  Model\n  SeeThrough Width=4 Height=3 Foot=-2.8 Pane=-0.8\n");
  for (const auto& [x, z, isThin] :
       {std::tuple(0, -2, true), {0, 3, false}, {0, -2, true}, {5, -2, false}, {0, -9, false}}) {
    player.SetPosition({x, 0, z});
    Wait(1);
    EXPECT_EQ(stand.Alpha < 0.5f, isThin) << x << " " << z;
    EXPECT_EQ(board.Alpha < 0.5f, isThin) << x << " " << z;
  }
}

}  // namespace
}  // namespace game
