#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "engine/walk/Ground.h"
#include "game/store/people/CharacterController.h"

namespace game {
namespace {

using engine::SceneObject;

class CharacterControllerTest : public testing::Test {
 protected:
  CharacterControllerTest() {
    SceneObject::Create("Ground").Add<engine::Ground>(
        [](engine::Ground& ground) { ground.Width = ground.Depth = 40; });
    SceneObject& object = SceneObject::Create("Walker");
    object.Add<engine::Agent>([](engine::Agent& agent) { agent.Speed = 5; });
    walker_ = &object.Add<CharacterController>();
    walker_->EnableNavAgent(false);
    Pass(0.1);
  }
  ~CharacterControllerTest() override { engine::Frame::End(); }

  static void Pass(double seconds) {
    for (int i = 0; i < std::lround(seconds * 60); ++i) engine::Frame::Run(1.0 / 60);
  }
  engine::Callback<> Says(const std::string& word) {
    return {walker_, [this, word] { said_ += word + " "; }};
  }
  glm::vec3 Position() const { return walker_->Owner().Position(); }

  CharacterController* walker_;
  std::string said_;
};

TEST_F(CharacterControllerTest, SaysOnceThatHeHasCome) {
  walker_->MoveCharacter({10, 0, 0}, {}, Says("east"));
  Pass(1);
  walker_->MoveCharacter({0, 0, 5}, glm::vec3(0, 90, 0), Says("north"));
  Pass(4);
  EXPECT_EQ(said_, "north ");
  EXPECT_LT(glm::distance(Position(), {0, 0, 5}), 0.3f);
  EXPECT_NEAR(walker_->Owner().Angles().y, 90, 0.1f);
  EXPECT_FALSE(walker_->Find<engine::Agent>()->IsEnabled());
  walker_->MoveCharacter(Position(), {}, Says("here"));
  Pass(0.2);
  EXPECT_EQ(said_, "north here ");
}

TEST_F(CharacterControllerTest, CanBeStoppedOnAWayThatBeganWhereTheLastOneEnded) {
  const auto goOn = [this] { walker_->MoveCharacter({3, 0, 10}, {}, Says("never")); };
  walker_->MoveCharacter({3, 0, 0}, {}, {walker_, goOn});
  Pass(1.5);
  EXPECT_GT(Position().z, 0.5f);
  walker_->MoveCharacter({-3, 0, 0}, {}, Says("back"));
  Pass(5);
  EXPECT_EQ(said_, "back ");
  EXPECT_LT(glm::distance(Position(), {-3, 0, 0}), 0.3f);
}

}  // namespace
}  // namespace game
