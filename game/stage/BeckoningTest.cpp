#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "game/stage/Beckoning.h"

namespace game {
namespace {

using engine::SceneObject;

TEST(Beckoning, LeavesThingsAsTheyWereAlsoWhenTheyGoMeanwhile) {
  SceneObject& plate = SceneObject::Create("plate");
  for (int time = 0; time < 2; ++time) {  // it comes back elsewhere, and may be needed there
    Beckoning::StartFlat(plate);
    bool hasHopped = false;
    for (int frame = 0; frame < 20; ++frame) {
      engine::Frame::Run(1 / 60.0);
      hasHopped |= plate.LocalScale().x > 1.05f;
    }
    EXPECT_TRUE(hasHopped);
    plate.SetActive(false);
    engine::Frame::Run(1 / 60.0);
    plate.SetActive(true);
    EXPECT_EQ(plate.LocalScale(), glm::vec3(1));
    EXPECT_FALSE(plate.Find<Beckoning>());
  }
  engine::Frame::End();
}

// Somebody may be called to what is just coming out of the ground.
class Growing : public ScaleAnimator {};
const engine::Registered<Growing> registeredGrowing;

TEST(Beckoning, LeavesNothingAsSmallAsItWasWhenItBegan) {
  SceneObject& shelf = SceneObject::Create("shelf");
  shelf.Add<Growing>();
  shelf.SetLocalScale(glm::vec3(0));
  Beckoning::Start(shelf);
  for (int frame = 0; frame < 300; ++frame) engine::Frame::Run(1 / 60.0);
  EXPECT_EQ(shelf.LocalScale(), glm::vec3(1));
  engine::Frame::End();
}

}  // namespace
}  // namespace game
