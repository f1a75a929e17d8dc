#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "game/store/building/AutomaticDoor.h"

namespace game {
namespace {

TEST(AutomaticDoor, ClosesOnceItHasStoodEmptyForThreeSeconds) {
  using engine::SceneObject;
  AutomaticDoor& door = SceneObject::Create("Door").Add<AutomaticDoor>();
  door.Owner().Add<engine::Area>([](engine::Area& area) { area.Radius = 2; });
  SceneObject& visitor = SceneObject::Create("Visitor");
  visitor.Add<engine::Body>();
  const auto wait = [](double seconds) {
    for (int i = 0; i < seconds * 60; ++i) engine::Frame::Run(1.0 / 60);
  };

  wait(0.1);
  EXPECT_TRUE(door.IsOpen());
  visitor.SetPosition({9, 0, 0});
  wait(2);
  EXPECT_TRUE(door.IsOpen());
  visitor.SetPosition({0, 0, 0});  // back in time, but the seconds that it stood empty count
  wait(10);
  EXPECT_TRUE(door.IsOpen());
  visitor.SetActive(false);  // as somebody who goes back to his pool
  wait(0.9);
  EXPECT_TRUE(door.IsOpen());
  wait(0.3);
  EXPECT_FALSE(door.IsOpen());
  engine::Frame::End();
}

}  // namespace
}  // namespace game
