#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/ItemDeliveryModelController.h"
#include "game/store/people/WorkerTest.h"
#include "game/store/stations/CarProducer.h"

namespace game {
namespace {

using CarProducerTest = WorkerTest;

TEST_F(CarProducerTest, ATruckFillsTheBayAndIsFollowedByTheNextOne) {
  Write("templates/truck.template", R"(
object Truck
  Agent Speed=20 Acceleration=100
  ResourceItemTransformer
  ItemDeliveryModelController isCar=true _resourceItemTransformer=self itemsParent=self
)");
  Add<engine::Component>(R"(
object Deliveries
  ItemDeliveryManager
    carPositionDetailsList:
      - ProduceTypeId=14 CarEnterPoint=Enter CarWaitPoint=Wait CarExitPoint=Exit
  object Enter at -15 0 5
  object Wait at 0 0 5
  object Exit at 15 0 5
)");
  auto& bay = Place<CarProducer>("CarProducer carRef=truck", kEgg, {0, 0, 0});
  int horns = 0;
  framework::EventCenter::RegisterEvent<OnTruckHornEvent>({&bay, [&] { ++horns; }});
  const auto wait = [&](const auto& condition) {
    const double start = engine::Time::Now();
    while (!condition() && engine::Time::Now() < start + 60) RunFrames();
    return engine::Time::Now() - start;
  };

  EXPECT_LT(wait([&] { return bay.ProducedItemNum() == 4; }), 5);  // the first one comes at once
  Wait(1);
  auto* truck = engine::SceneObject::FindByName("Truck")->Find<ItemDeliveryModelController>();
  EXPECT_EQ(truck->ItemCount(), 5);
  EXPECT_EQ(Take(bay, 3), "egg egg egg");
  EXPECT_FALSE(bay.CanHandleProducer(true));  // it is being unloaded
  Wait(2);
  EXPECT_EQ(bay.ProducedItemNum(), 4);
  EXPECT_EQ(truck->ItemCount(), 2);

  Take(bay, 4);
  Wait(1);
  EXPECT_EQ(bay.ProducedItemNum(), 2);
  wait([&] { return !truck->Owner().IsActive(); });
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kEgg), 1);
  Take(bay, 2);
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kEgg), 0);
  truck->loadsAtOnce = 2;
  const double pause = wait([&] { return truck->Owner().IsActive(); });
  EXPECT_NEAR(pause, 20, 1);
  EXPECT_LT(wait([&] { return bay.ProducedItemNum() == 4; }), 5);
  EXPECT_EQ(truck->ItemCount(), 14);
  EXPECT_EQ(horns, 1);  // not at each trip

  // The store is left in the very frame in which the truck is out of sight.
  int frames = 0;
  for (truck->CarExit(); truck->Owner().IsActive(); ++frames) RunFrames();
  wait([&] { return truck->CanUnloadItem(); });
  truck->CarExit();
  RunFrames(frames - 1);
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  RunFrames(2);
  EXPECT_EQ(engine::SceneObject::FindByName("Truck"), nullptr);
}

}  // namespace
}  // namespace game
