/*
 * Lets shelvers, processor handlers and servers work in a small store and checks what reaches the
 * shelves, the counter and their hands. Stations and workers come from the helpers of WorkerTest;
 * Init sets them going, and then frames run until a condition holds or some time has passed.
 * WaitUntil gives up quietly after 1000 frames, so the expectations after it are what catch a
 * worker who got stuck.
 */
#include "framework/EventCenter.h"
#include "game/growth/UpgradeManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/people/ProcessorHandler.h"
#include "game/store/people/RestaurantServer.h"
#include "game/store/people/Shelver.h"
#include "game/store/people/WorkerTest.h"
#include "game/store/stations/ConsumeUIRequirements.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

// Whoever waits for something that comes when the test says so.
class Waiter : public ResourceHandler {
 public:
  static auto Fields() { return ResourceHandler::Fields(); }
  using ResourceHandler::InThisStep;
  // Stations play no part here: the test needs only the callbacks of a step.
  void HandleProcessor(ResourceProcessor&) override {}
};
const engine::Registered<Waiter> registeredWaiter;

class RoutineWorkerTest : public WorkerTest {
 protected:
  // Item 2 goes in and item 12 comes out, each with an area that names where a worker stands for
  // it.
  static FoodProcessor& AddMill() {
    auto& mill = Add<FoodProcessor>(R"(
object Mill at 10 0 -10
  ConsumeUIRequirements
  FoodProcessor ProduceItemId=12 foodProcessorType=WheatMill stackValue=4 consumeUiRequirements=self
    _producedObjectParent: Flour
    consumeObjectLists:
      - ItemId=2 ConsumeObjectTransforms=Wheat
    itemAreas: WheatArea; FlourArea
  object Flour
  object Wheat
  object WheatArea
    ItemArea itemId=2 workerPoint=WheatArea
  object FlourArea
    ItemArea itemId=12 workerPoint=FlourArea
)");
    // Place does this for its stations; the mill is built from its own text, so it has to be set
    // to work here.
    mill.Init();
    return mill;
  }
};

// Models that were asked for in a store may come when the player is on his way to the town.
TEST_F(RoutineWorkerTest, NothingComesOfAStepOnceTheStoreIsLeft) {
  int count = 0;
  // The callback keeps the number of the step that is current now. Leaving the store raises that
  // number, so the second call is dropped although the worker himself is still there.
  const auto come = Hire<Waiter>("Waiter").InThisStep([&] { ++count; });
  come();
  EXPECT_EQ(count, 1);
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  come();
  EXPECT_EQ(count, 1);
}

TEST_F(RoutineWorkerTest, AShelverStocksTheEmptiestShelfFirst) {
  Place<NaturalProducer>("NaturalProducer", kCorn, {10, 0, 10}).FillFullProducedItem();
  Place<NaturalProducer>("NaturalProducer", kEgg, {-10, 0, 10}).FillFullProducedItem();
  auto& corn = Place<Shelf>("Shelf", kCorn, {10, 0, -10});
  auto& eggs = Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  corn.ReturnFreeItemSlotPlace();
  // One corn of four against no egg of four: the egg shelf is the emptier one.
  corn.AddConsumeObject(Carried("corn"));
  auto& shelver = Hire<Shelver>("Shelver isLiveEvent=true targetProduceTypes=\"10; 14\"");
  shelver.Init({0, 0, 0});
  // The corn shelf begins with 1, so only a count above 1 shows that he brought some. The wait
  // ends at whichever shelf he stocks first.
  WaitUntil([&] { return corn.ProducedItemNum() > 1 || eggs.ProducedItemNum() > 0; });
  // He may still be unloading, for example with 1 egg on the shelf and 2 in his hands, so both are
  // added up. Had he gone for corn first, the sum would not be 3.
  EXPECT_EQ(eggs.ProducedItemNum() + OnHand(shelver, kEgg), 3);
  // After three eggs the egg shelf lacks one more and the corn shelf three, so he has to come back
  // for both.
  Wait(60);
  EXPECT_EQ(corn.ProducedItemNum(), 4);
  EXPECT_EQ(eggs.ProducedItemNum(), 4);
  EXPECT_EQ(shelver.inHandItemsController().InHandItemNum(), 0);
}

TEST_F(RoutineWorkerTest, AFarmerFeedsTheMachinesAndThenStocksTheirProducts) {
  Place<NaturalProducer>("NaturalProducer", kWheat, {10, 0, 10}).FillFullProducedItem();
  FoodProcessor& mill = AddMill();
  auto& flour = Place<Shelf>("Shelf", kFlour, {-10, 0, -10});
  auto& farmer = Hire<ProcessorHandler>("ProcessorHandler isLiveEvent=true targetProduceTypes=12");
  farmer.Init({0, 0, 0});
  WaitUntil([&] { return mill.GetConsumedItemNum(kWheat) > 0; });
  // In the frame in which the count leaves 0 it must already be 3: the whole load counts, not just
  // its first piece.
  EXPECT_EQ(mill.GetConsumedItemNum(kWheat), 3);
  Wait(120);
  // No shelver is hired, so the flour on the shelf can only have come through the farmer.
  EXPECT_EQ(flour.ProducedItemNum(), 4);
}

// He stays at the mill for more, but the shelf is filled before he can say how much.
TEST_F(RoutineWorkerTest, WhoNeedsNoMoreDoesNotHoldUpOthers) {
  FoodProcessor& mill = AddMill();
  // All the wheat there will be: no producer stands in this store.
  for (int i = 0; i < 4; ++i) {
    mill.ReturnFreeItemSlotPlace(kWheat);
    mill.AddConsumeObject(kWheat, Carried("wheat"));
  }
  auto& flour = Place<Shelf>("Shelf", kFlour, {-10, 0, -10});
  auto& first = Hire<Shelver>("Shelver isLiveEvent=true targetProduceTypes=12");
  first.Init({0, 0, 0});
  WaitUntil([&] { return OnHand(first, kFlour) == 1; });
  RunFrames();
  // He has one flour in his hands and waits for more when the need for it disappears.
  flour.FillFullProducedItem();
  Wait(20);
  // The empty shelf needs flour again. Were the mill still held by the wait that came to nothing,
  // none would arrive.
  Take(flour, 4);
  Wait(60);
  EXPECT_EQ(flour.ProducedItemNum(), 3);
}

TEST_F(RoutineWorkerTest, TwoServersFetchNoMoreThanTheCounterTakes) {
  // Four corn are ready for three places at the counter, so a shortage of goods can't be what
  // keeps the servers within the limit.
  Place<NaturalProducer>("NaturalProducer UnlockItemId=10", kCorn, {10, 0, 10}).FillFullProducedItem();
  auto& counter = Add<FoodCounter>(R"(
object Counter at -10 0 -10
  FoodCounter
    consumeObjectLists:
      - ItemId=10 ConsumeObjectTransforms="S1; S2; S3"
    consumeAreas: Corn
  object Corn
    ItemArea itemId=10 workerPoint=Corn
)",
                                   3);
  counter.Init();
  const std::array servers{&Hire<RestaurantServer>("RestaurantServer isLiveEvent=true"),
                           &Hire<RestaurantServer>("RestaurantServer isLiveEvent=true")};
  for (RestaurantServer* server : servers) server->Init(server->Owner().Position());
  WaitUntil([&] {
    // This stands inside the condition so that it is checked in each frame of the wait. Servers
    // who didn't count each other's load could together carry more than 3 for a moment and still
    // end with a full counter.
    EXPECT_LE(OnHand(*servers[0], kCorn) + OnHand(*servers[1], kCorn), 3);
    return counter.GetItemNum(kCorn) == 3;
  });
  EXPECT_EQ(counter.GetItemNum(kCorn), 3);
}

// He does his work all the same.
TEST_F(RoutineWorkerTest, NobodyWorksInsideThePlayer) {
  auto& field = Place<NaturalProducer>("NaturalProducer", kCorn, {10, 0, 10});
  field.FillFullProducedItem();
  auto& corn = Place<Shelf>("Shelf", kCorn, {-10, 0, -10});
  // The player stands on the very spot of the producer from which the corn has to be fetched.
  AddPlayer().Owner().SetPosition(field.Owner().Position());
  engine::SceneObject& player = MainPlayerController::Instance()->Owner();
  auto& shelver = Hire<Shelver>("Shelver isLiveEvent=true targetProduceTypes=10");
  shelver.Init({0, 0, 0});
  WaitUntil([&] { return OnHand(shelver, kCorn) == 3; });
  EXPECT_GT(glm::distance(shelver.Owner().Position(), player.Position()), 1.2f);

  WaitUntil([&] { return glm::distance(shelver.Owner().Position(), corn.Owner().Position()) < 0.2f; });
  player.SetPosition(corn.Owner().Position());  // he comes where somebody is at work
  // Time for him to step aside, as he had already arrived when the player came.
  Wait(1);
  EXPECT_GT(glm::distance(shelver.Owner().Position(), player.Position()), 1.2f);
  // The first load brings 3, so the fourth corn takes another trip with the player still standing
  // at the shelf.
  WaitUntil([&] { return corn.ProducedItemNum() == 4; });
  EXPECT_EQ(corn.ProducedItemNum(), 4);
}

TEST_F(RoutineWorkerTest, UpgradesAndBoostsMakeThemFaster) {
  auto& shelver = Hire<Shelver>("Shelver workerBoostFxRef=corn");
  shelver.Init({10, 0, 0});
  // Setting the factor alone changes no speed; the workers work theirs out when the event comes.
  const auto boost = [](float factor) {
    UpgradeManager::Instance().SetRvBoost(UpgradeType::WORKER_MOVEMENT_SPEED, factor);
    UpgradeManager::SendUpdateEvent(UpgradeType::WORKER_MOVEMENT_SPEED);
  };
  const auto isSeen = [&] { return shelver.Owner().FindChild("corn") != nullptr; };
  // Read after Init, so the ratio from the configuration is already in it and only upgrade and
  // boost are left to compare.
  const float speed = shelver.Find<engine::Agent>()->Speed;
  shelver.SetUpgradeSpeed(1.2f);
  boost(2);
  // Both factors are multiplied: 1.2 * 2 = 2.4.
  EXPECT_FLOAT_EQ(shelver.Find<engine::Agent>()->Speed, speed * 2.4f);
  // The load is still on its way; when it arrives it must not put an effect on a worker without a
  // boost.
  boost(1);  // before the effect has come
  RunFrames(3);
  EXPECT_FALSE(isSeen());
  boost(2);
  RunFrames(3);
  EXPECT_TRUE(isSeen());
  boost(1);
  RunFrames();
  EXPECT_FALSE(isSeen());
  // The end of the boost takes away only its own factor; the upgrade of 1.2 stays.
  EXPECT_FLOAT_EQ(shelver.Find<engine::Agent>()->Speed, speed * 1.2f);
}

}  // namespace
}  // namespace game
