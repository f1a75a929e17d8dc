#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/Waymark.h"

namespace game {
namespace {

using engine::SceneObject;

TEST(Waymark, LiesAheadOfThePlayerAndNeverPastTheGoal) {
  SceneObject& player = SceneObject::Create("player");
  SceneObject& goal = SceneObject::Create("goal");
  goal.SetPosition({20, 1, 0});
  SceneObject& mark = SceneObject::Create("mark");
  mark.SetParent(&player);
  auto& waymark = mark.Add<Waymark>();

  waymark.LeadTo(goal, {0, 0, 0});
  player.SetPosition({0, 0, 9});
  EXPECT_TRUE(mark.IsActive());
  EXPECT_FLOAT_EQ(mark.Position().x, 7);
  EXPECT_FLOAT_EQ(mark.Position().z, 0);
  EXPECT_GT(mark.Forward().x, 0.99f);

  waymark.LeadTo(goal, {14, 0, 0});
  EXPECT_FLOAT_EQ(mark.Position().x, 20);
  waymark.LeadTo(goal, {17, 0, 0});
  EXPECT_FALSE(mark.IsActive()) << "it would lie on the arrow at his feet";
  engine::Frame::End();
}

class SomeOffer : public engine::Component {
 public:
  static constexpr float kFrom = 6;
  static auto Fields() { return engine::NoFields<SomeOffer>(); }

  void OnCreated() override {
    framework::EventCenter::RegisterEvent<OnWayLaidEvent, &SomeOffer::KeepOffWay>(this);
  }

 private:
  void KeepOffWay(OnWayLaidEvent& event) { event.IsTaken = event.Place.x > kFrom; }
};

TEST(Waymark, LiesShortOfAPlaceWhereABoxWouldOpen) {
  SceneObject& goal = SceneObject::Create("goal");
  goal.SetPosition({20, 0, 0});
  SceneObject::Create("offer").Add<SomeOffer>();
  SceneObject& mark = SceneObject::Create("mark");
  mark.Add<Waymark>().LeadTo(goal, {0, 0, 0});
  EXPECT_LT(mark.Position().x, SomeOffer::kFrom);
  EXPECT_GT(mark.Position().x, 0);
  engine::Frame::End();
}

}  // namespace
}  // namespace game
