/*
 * Steers one mover through small scenes and checks where it ends up. The tests put up walls or a
 * ground, run frames through MoveFor, and compare the place with what sizes and speeds add up to.
 * The mover keeps its place from one MoveFor to the next, so within a test the order of the calls
 * counts.
 */
#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/walk/Agent.h"
#include "engine/walk/Ground.h"
#include "engine/walk/Mover.h"
#include "engine/walk/Wall.h"

namespace engine {
namespace {

class MoverTest : public testing::Test {
 protected:
  void TearDown() override { Frame::End(); }

  static Wall& AddWall(const glm::vec3& position, float width, float depth, float turn = 0) {
    SceneObject& object = SceneObject::Create("wall");
    object.SetPosition(position);
    object.SetAngles({0, turn, 0});
    return object.Add<Wall>([=](Wall& wall) { wall.Width = width, wall.Depth = depth; });
  }
  glm::vec3 MoveFor(float seconds, const glm::vec3& velocity, float framesASecond = 60) {
    for (int i = 0; i < std::lround(seconds * framesASecond); ++i) {
      // The frame comes first, since Move takes its seconds from Time::Delta.
      Frame::Run(1 / framesASecond);
      mover_.Move(velocity);
    }
    return mover_.Owner().Position();
  }

  Mover& mover_ = SceneObject::Create("player").Add<Mover>();
};

void ExpectAt(const glm::vec3& place, float x, float z, const char* what = "") {
  EXPECT_NEAR(place.x, x, 0.01) << what;
  EXPECT_NEAR(place.z, z, 0.01) << what;
}

TEST_F(MoverTest, SlidesAlongWalls) {
  ExpectAt(MoveFor(1, {3, -9, 4}), 3, 4);
  EXPECT_EQ(mover_.Owner().Position().y, 0);
  AddWall({8, 0, 0}, 1, 40);
  // The wall's face is at 7.5 and the middle keeps 0.6 off it, so x stops at 6.9, while z goes on
  // from 4 by 2 * 2.
  ExpectAt(MoveFor(2, {10, 0, 2}), 8 - 0.5f - 0.6f, 8, "along a wall");
  AddWall({0, 0, 10}, 40, 1);
  const glm::vec3 corner = MoveFor(2, {10, 0, 10});
  ExpectAt(corner, 6.9f, 8.9f, "in a corner");
  ExpectAt(MoveFor(0.5f, {10, 0, 10}), corner.x, corner.z, "still in the corner");
  ExpectAt(MoveFor(1, {-4, 0, 0}), 2.9f, 8.9f, "and out of it");
}

TEST_F(MoverTest, NeverTunnelsHoweverSlowTheFrames) {
  AddWall({3, 0, 0}, 0.1f, 40, 10);
  // At two frames a second a single move covers 12.5 units. Mover cuts it into 42 steps, each a
  // little shorter than 0.3.
  for (const float framesASecond : {2.0f, 5.0f, 20.0f, 144.0f}) {
    mover_.Owner().SetPosition({0, 0, 0});
    EXPECT_LT(MoveFor(2, {25, 0, 0}, framesASecond).x, 5) << framesASecond;
  }
}

TEST_F(MoverTest, WalksOutOfAWallThatComesUpAroundIt) {
  MoveFor(0.1f, {});
  Wall& wall = AddWall({0.5f, 0, 0}, 4, 6);
  const float first = std::abs(MoveFor(1.0f / 60, {}).x);
  // One frame lets it out by at most 8 / 60, about 0.13.
  EXPECT_LT(first, 0.3f);
  // The nearest face is at -1.5, and the radius adds another 0.6.
  ExpectAt(MoveFor(1, {}), -2.1f, 0);
  wall.SetEnabled(false);
  ExpectAt(MoveFor(1, {2, 0, 0}), -0.1f, 0);
}

// Such as a bin that stands up beside whoever has paid for it with his back to the wall.
TEST_F(MoverTest, SqueezesOutBetweenAWallAndWhatComesUpBeforeIt) {
  AddWall({0, 0, -2}, 40, 0.8f);
  SceneObject::Create("bin").Add<Wall>([](Wall& bin) { bin.Radius = 0.5f; });
  const glm::vec3 between(-0.2f, 0, -1);
  mover_.Owner().SetPosition(between);
  EXPECT_LT(MoveFor(0.5f, {-9, 0, -6}).x, -4);
  mover_.Owner().SetPosition(between);
  // It then touches both: 0.6 off the wall's face at -1.6, and 1.1 from the bin's middle, as 0.46
  // * 0.46 + 1 * 1 is about 1.21.
  ExpectAt(MoveFor(1, {}), -0.46f, -1, "by itself");
}

TEST_F(MoverTest, LeavesTheObjectToAnAgentAndKeepsToTheGround) {
  SceneObject::Create("ground").Add<Ground>([](Ground& ground) { ground.Width = ground.Depth = 20; });
  mover_.Owner().SetPosition({1, 3, 1});
  EXPECT_EQ(MoveFor(1, {}).y, 0);
  Agent& agent = mover_.Owner().Add<Agent>();
  // While the agent is enabled the mover rests, so x stays at 1.
  ExpectAt(MoveFor(1, {5, 0, 0}), 1, 1);
  agent.SetEnabled(false);
  ExpectAt(MoveFor(1, {5, 0, 0}), 6, 1);
}

}  // namespace
}  // namespace engine
