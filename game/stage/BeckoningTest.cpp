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

}  // namespace
}  // namespace game
