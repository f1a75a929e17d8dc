#include "engine/base/Text.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

class Pose : public engine::Component, public ICarryingPose {
 public:
  static engine::FieldList<Pose> Fields() { return {}; }
  void EnableHoldingItem(bool holds) override { isHolding = holds; }
  bool isHolding = false;
};

class InHandItemsTest : public StationTest {
 protected:
  InHandItemsTest() : stack(*AddCarrier()._inHandItemsController), pose(stack.Owner().Add<Pose>()) {
    stack.SetAnimationController(&pose);
  }

  void Put(std::initializer_list<int> ids) {
    for (const int id : ids) {
      engine::SceneObject& item = engine::SceneObject::Create(std::to_string(id), &stack.Owner());
      item.SetLocalPosition(stack.SetItemInHand(item, id).Position);
    }
  }
  // What is carried, from the bottom to the top, with its height.
  std::string Pile() {
    std::string text;
    for (const engine::SceneObject* item : stack.Owner().Children()) {
      if (item->Name == "Hands") continue;
      text += engine::Format("{0}:{1} ", item->Name, item->LocalPosition().y);
    }
    return text;
  }
  static void Drop(const InHandItemsController::Objects& taken) {
    for (const auto& item : taken) item->DestroyNow();
  }

  InHandItemsController& stack;
  Pose& pose;
};

TEST_F(InHandItemsTest, TheRestClosesRanksWhenSomeAreTaken) {
  stack.SetInHandCapacity(5);
  Put({kCorn, kEgg, kCorn, kEgg, kCorn});
  EXPECT_EQ(Pile(), "10:1 14:1.5 10:2 14:2.5 10:3 ");
  EXPECT_TRUE(stack.ReturnItemObjectsByTypeFromHand(kWheat, 2).empty());
  Drop(stack.ReturnItemObjectsByTypeFromHand(kCorn, 2));
  EXPECT_EQ(Pile(), "10:1 14:1.5 14:2 ");
  EXPECT_EQ(stack.GetItemNumById(kCorn), 1);
  EXPECT_EQ(stack.GetLastItemType(), kEgg);
  EXPECT_EQ(stack.TakeItemsForTrashBinExcept(kEgg).size(), 1u);
  EXPECT_FALSE(stack.HasItemsOtherThan(kEgg));
  EXPECT_TRUE(pose.isHolding);
  Drop(stack.ReturnItemObjectsByTypeFromHand(kEgg, 5));
  EXPECT_FALSE(pose.isHolding);
  EXPECT_EQ(stack.GetFirstItemType(), -1);
  EXPECT_EQ(stack.GetItemNumById(-1), 0);
}

TEST_F(InHandItemsTest, WhatFitsNoMoreIsStillCarriedAndOnlyMoreOfItReported) {
  Put({kCorn, kCorn, kCorn});
  TakeLog();
  stack.SetInHandCapacity(2);
  stack.SetInHandCapacity(-1);
  EXPECT_EQ(stack.ReturnHandCapacity(), 2);
  EXPECT_EQ(stack.GetFreeSlotNum(), 0);
  Put({kCorn});
  EXPECT_EQ(stack.InHandItemNum(), 4);
  EXPECT_EQ(TakeLog(),
            "InHandItemsController.SetInHandCapacity: Error! amount=-1\n"
            "InHandItemsController> inHandItemNum > _capacity! inHandItemNum=4,_capacity=2\n");
}

TEST_F(InHandItemsTest, ThePileSwingsAndComesToRest) {
  Put({kCorn, kEgg});
  const engine::SceneObject& top = *stack.Owner().Children().back();
  const glm::vec3 still = top.LocalPosition();
  for (int i = 0; i < 5; ++i) {
    stack.Owner().SetPosition({0, 0, i});
    RunFrames();
  }
  EXPECT_LT(top.LocalPosition().z, still.z - 0.02f);  // it leans back
  Wait(3);
  EXPECT_EQ(top.LocalPosition(), still);
}

}  // namespace
}  // namespace game
