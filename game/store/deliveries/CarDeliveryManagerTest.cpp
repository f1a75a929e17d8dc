/*
 * Plays whole deliveries in a small world built from authored objects and a configuration written
 * as text, and checks orders, payment and the places of the cars. Each test begins with Open,
 * which loads the configuration, makes the bay, the player and the pet, and starts the deliveries.
 * Wait then runs frames for a stretch of game time, and Give and Visit bring goods to the car.
 * What came of it is read back from the manager, the money tables and the player's arrow. Tests
 * that open the store more than once call End in between.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/save/SaveTogether.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/deliveries/CarDeliveryMoneyTable.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Pet.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

using engine::SceneObject;

constexpr int kCorn = 10;
constexpr int kWheat = 2;

// The bay as it is authored, beside a player with a dog. Cars come after 20 s, and wait for 30 s.
class CarDeliveryTest : public ConfigTest {
 protected:
  // Reads `times` when it is called, so a test that wants other times must set them first. Corn is
  // the one thing unlocked here, which makes the content of an order predictable. The few frames
  // let the new objects start before the manager is opened.
  void Open(const std::string& order, bool areTrucks = false) {
    Apply({{"CarDeliveryConfig", "pk_key,value\n" + times + order},
           {"EnableFeature", areTrucks ? "pk_key,value\nEnableTruckUpdate,1\n" : ""}});
    Make("object Grass\n  Ground Width=40 Depth=120\n");
    Make(
        "object Managers\n  ResourceItemManager\n  ResourceObjectPool\n  ValueManager\n  CustomizeManager\n");
    Make("object Player from people/player at -15 0\n");
    Make("object Pet from pets/shiba-dog\n");
    Make("object DeliveryBay from store/delivery-bay\n");
    ProducerManager::Instance().AddUnlockType(kCorn);
    RunFrames(4);
    Cars().Open();
  }
  static SceneObject& Make(const std::string& text) { return engine::Blueprint::Parse(text, "test")->Copy(); }
  static CarDeliveryManager& Cars() { return *CarDeliveryManager::Instance(); }
  static MainPlayerController& Player() { return *MainPlayerController::Instance(); }
  // A frame counts as a tenth of a second, so Wait(0.3) runs 3 frames. Rounding keeps a product
  // just below a whole number from losing a frame.
  void Wait(double seconds) { RunFrames(static_cast<int>(std::lround(seconds * 10))); }

  static void Give(InHandItemsController& hands, int itemId, int num) {
    for (int i = 0; i < num; ++i) hands.SetItemInHand(SceneObject::Create("item"), itemId);
  }
  std::string times = "WaitTimeToCarEnter,20\nWaitTimeToCarExit,30\n";

  // He goes to the car, where no money lies, and away again.
  void Visit() {
    Player().Owner().SetPosition({2.5f, 0, 0});
    Wait(0.3);
    Player().Owner().SetPosition({-15, 0, 0});
    Wait(0.3);
  }
  // Whoever wants the item writes itself into the event, which is why the offer is a named
  // variable and is read after posting. Taker stays null if nobody answers.
  static SceneObject* TakerOf(int itemId) {
    OnGoodsOfferedEvent offer{.ItemTypeId = itemId};
    framework::EventCenter::PostEvent(offer);
    return offer.Taker;
  }
  // The crates exist from the start and are switched on as goods arrive, so the active ones are
  // counted, not the size of the list.
  static int CrateNum() {
    const auto& crates = Cars().currentCarDelivery()->ModelController->crates;
    return static_cast<int>(
        std::ranges::count_if(crates, [](const auto& crate) { return crate->IsActive(); }));
  }
  static std::string Order() { return Cars().CurrentCarDeliveryNeeds()->ToText(); }
  // Sums over all tables in the world, so a test needn't know at which place the money was laid.
  static int TableMoney() {
    int money = 0;
    engine::World::Visit<CarDeliveryMoneyTable>(
        [&](const CarDeliveryMoneyTable& table) { money += table.CarMoneyStack()->OnTableMoney(); });
    return money;
  }
  // Where the cars stand, in the order of their places.
  static std::string Places() {
    // Ends at the first place without a car. Each z is rounded and followed by a blank, so two
    // trucks in a row give "0 -10 ".
    std::string places;
    for (int place = 0; const auto car = Cars().GetCarDelivery(place); ++place) {
      places += engine::Format("{0:F0} ", car->ModelController->Owner().Position().z);
    }
    return places;
  }
};

// Equal lower and upper bounds leave nothing to chance: one kind, five pieces. With corn alone
// unlocked, the order is five corn.
constexpr const char* kFiveThings =
    "MinItemTypes,1\nMaxItemTypes,1\nMinNumTotalItems,5\nMaxNumTotalItems,5\n";

TEST_F(CarDeliveryTest, AnOrderIsFilledByThePlayerAndHisPetAndPaidOnce) {
  Open(kFiveThings);
  Wait(19);
  EXPECT_FALSE(Cars().IsCarDeliveryActive());
  // 31 s in all: the 20 s until a car is sent, and time for it to be loaded and drive up.
  Wait(12);
  ASSERT_TRUE(Cars().IsCarDeliveryActive());
  EXPECT_EQ(Order(), "[10]: 0/ 5");
  EXPECT_EQ(TakerOf(kCorn), &Cars().currentCarDelivery()->ModelController->Owner());
  EXPECT_EQ(TakerOf(kWheat), nullptr);

  // Two corn from the player and two from the pet make 4 of 5. The wheat isn't wanted and stays in
  // the player's hands.
  Give(*Player().InHandItems(), kCorn, 2);
  Give(*Player().InHandItems(), kWheat, 1);
  Give(*Pet::Instance()->inHandItemsController, kCorn, 2);
  Visit();
  EXPECT_EQ(Order(), "[10]: 4/ 5");
  EXPECT_EQ(CrateNum(), 3);  // the last one comes with the last thing
  EXPECT_EQ(Player().GetInHandItemNum(), 1);
  EXPECT_EQ(Pet::Instance()->ItemNum(), 0);
  const int price = Cars().GetDeliveryValue(-1);
  // One corn is still missing, so the claim is refused and the same price can be claimed later.
  EXPECT_FALSE(Cars().CheckDeliveryOrder(price, -1));

  // One more than the order needs: the pet must keep the second.
  Give(*Pet::Instance()->inHandItemsController, kCorn, 2);
  Visit();
  EXPECT_EQ(Pet::Instance()->ItemNum(), 1);
  EXPECT_EQ(CrateNum(), 4);
  // Held here because the manager drops the car once it is paid, and the late call below still
  // needs it.
  const auto car = Cars().currentCarDelivery();
  EXPECT_TRUE(Cars().CheckDeliveryOrder(price, -1));
  EXPECT_FALSE(Cars().CheckDeliveryOrder(price, -1));
  Cars().DoDeliveryOrderComplete(price, car);  // a video that ends late
  EXPECT_EQ(TableMoney(), 5 * 8);
  ASSERT_TRUE(Player().PlaceShownByArrow());
  EXPECT_TRUE(Player().PlaceShownByArrow()->Find<MoneyStack>()) << "which lies a few steps away";
  EXPECT_FALSE(Cars().IsCarDeliveryActive());
}

TEST_F(CarDeliveryTest, ACarThatGetsNothingCallsThenLeavesAndAnotherOneComes) {
  Open(kFiveThings);
  std::string heard;
  framework::EventCenter::RegisterEvent<OnCarCallsEvent>({&Cars(), [&] { heard += "calls "; }});
  framework::EventCenter::RegisterEvent<OnCarLeftEmptyEvent>({&Cars(), [&] { heard += "leaves"; }});
  Wait(30);
  // A Ref doesn't keep its object alive and turns empty when that is destroyed, which shows below
  // that the car was removed.
  const engine::Ref first = &Cars().currentCarDelivery()->ModelController->Owner();
  // At 50 s the car has called but still waits; ten seconds later its time is over.
  Wait(20);
  EXPECT_EQ(heard, "calls ");
  Wait(10);
  EXPECT_EQ(heard, "calls leaves");
  EXPECT_FALSE(Cars().IsCarDeliveryActive());
  Wait(15);
  EXPECT_FALSE(first);
  Wait(15);
  EXPECT_TRUE(Cars().IsCarDeliveryActive());
  EXPECT_EQ(TableMoney(), 0);
}

TEST_F(CarDeliveryTest, CarsWithoutAnyTimeLeaveAtOnce) {
  for (const bool areTrucks : {false, true}) {
    // Has to come before Open, which copies the times into the configuration.
    times = "WaitTimeToCarEnter,0\nWaitTimeToCarExit,0\n";
    Open(kFiveThings, areTrucks);
    int left = 0;
    framework::EventCenter::RegisterEvent<OnCarLeftEmptyEvent>({&Cars(), [&] { ++left; }});
    Wait(40);
    // More than one departure shows that a car which leaves at once is still followed by the next.
    EXPECT_GT(left, 1) << areTrucks;
    End();
  }
}

TEST_F(CarDeliveryTest, ACarThatHasAllItWantedPaysThoughNobodyClaimsIt) {
  Open(kFiveThings);
  Wait(31);
  Give(*Player().InHandItems(), kCorn, 3);
  Give(*Pet::Instance()->inHandItemsController, kCorn, 2);
  Visit();
  EXPECT_EQ(Order(), "complete");
  // Being complete pays nothing yet. Without a claim, the money comes when the waiting time runs
  // out.
  EXPECT_EQ(TableMoney(), 0);
  Wait(30);
  EXPECT_FALSE(Cars().IsCarDeliveryActive());
  EXPECT_EQ(TableMoney(), 5 * 8);
}

// The scenes start anew, or the game ends, while he is asked how he wants to have it.
TEST_F(CarDeliveryTest, ACompleteOrderIsPaidOnceThoughTheStoreIsLeftBeforeItIsClaimed) {
  // Four cases: the store is left for the overworld or the game is started anew, each with the
  // order claimed before or not.
  for (const bool isRestart : {false, true}) {
    for (const bool isClaimed : {false, true}) {
      SCOPED_TRACE(engine::Format("{0} {1}", isRestart, isClaimed));
      Open(kFiveThings);
      Wait(31);
      Cars().DebugFillDeliveryNeeds();
      const int price = Cars().GetDeliveryValue(-1);
      if (isClaimed) Cars().CheckDeliveryOrder(price, -1);
      // The second round shows that the money is neither paid again nor lost when the store is
      // left once more.
      for (int visit = 0; visit < 2; ++visit) {
        if (isRestart) {
          // Saving must come before End, since the next Open has just the save file to restore the
          // money from.
          SaveTogether();
          End();
          Open(kFiveThings);
        } else {
          framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
          Wait(1);
          Cars().Open();
        }
        Wait(1);
        EXPECT_EQ(TableMoney(), price);
      }
      End();
      // Otherwise the money of this case would still lie on the table in the next one.
      framework::SaveDataHelper::DeleteSaveFile();
    }
  }
}

TEST_F(CarDeliveryTest, WhoeverAsksForTheOrderIsLedToTheGoodsAndWithThemToTheCar) {
  Open(kFiveThings);
  SceneObject& field = Make("object Field from store/plot-corn at -15 12\n");
  field.Find<ResourceProcessor>()->FillFullProducedItem();
  Wait(31);
  Cars().LeadThroughOrder();
  EXPECT_EQ(Player().PlaceShownByArrow(), &field);
  Wait(1);
  // A single corn in hand is enough to turn the arrow from the field to the car, though four are
  // still missing.
  Give(*Player().InHandItems(), kCorn, 1);
  Wait(0.5);
  EXPECT_EQ(Player().PlaceShownByArrow(), &Cars().currentCarDelivery()->ModelController->Owner());
  Give(*Player().InHandItems(), kCorn, 4);
  Visit();
  EXPECT_TRUE(Cars().IsCompleted(-1));
  EXPECT_NE(Player().PlaceShownByArrow(), &field) << "it has all";
}

TEST_F(CarDeliveryTest, CarsThatAreSentTogetherFindAPlaceEach) {
  Open("");
  Cars().SendCarDeliveryImmediate();
  // Without trucks there is one place, and the first car has been promised it though it hasn't
  // arrived, so this call does nothing.
  Cars().SendCarDeliveryImmediate();
  Wait(15);
  EXPECT_EQ(Places(), "0 ");

  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  Wait(1);
  EXPECT_FALSE(Cars().IsCarDeliveryActive());
}

TEST_F(CarDeliveryTest, TrucksWaitInARowAndMoveUp) {
  Open("MaxTruckNum,2\nItemTypeNum,1\nMinSingleItemNum,2\nMaxSingleItemNum,2\n", true);
  // Two places for three trucks: the third isn't sent.
  for (int i = 0; i < 3; ++i) Cars().SendCarDeliveryImmediate();
  Wait(15);
  EXPECT_EQ(Places(), "0 -10 ");
  const auto second = Cars().GetCarDelivery(1);

  Give(*Player().InHandItems(), kCorn, 2);
  Visit();
  // Nobody claims anything here: a truck pays as soon as its order is filled, 2 corn at 8 each.
  EXPECT_EQ(TableMoney(), 2 * 8);
  EXPECT_EQ(Cars().currentCarDelivery(), second);
  // The second truck is first in the row at once, but needs time to drive from -10 up to 0.
  Wait(6);
  EXPECT_EQ(Places(), "0 ");
}

TEST_F(CarDeliveryTest, OrdersAreAsLargeAsConfigured) {
  Open("MaxItemTypes,4\nMinItemsForOneNeed,3\nMinNumTotalItems,10\nMaxNumTotalItems,12\n");
  // With corn that makes five kinds, more than the four an order may have, so the configured limit
  // is what counts.
  for (const int itemId : {kWheat, 13, 14, 16}) ProducerManager::Instance().AddUnlockType(itemId);
  engine::Random::Shared().Seed(1);
  std::map<size_t, int> kinds;
  for (int i = 0; i < 500; ++i) {
    const auto order = CarDeliveryNeeds::GenerateRandomCarDeliveryNeeds().deliveryNeeds;
    ++kinds[order.size()];
    int total = 0;
    for (const CustomerNeed& need : order) {
      total += need.NeedResourcesAmount;
      // The last need takes what remains of the total and may fall below the minimum of 3, as in 3
      // + 3 + 3 + 1 = 10. It is recognised by its address, so the loop must go by reference.
      EXPECT_GE(need.NeedResourcesAmount, &need == &order.back() ? 1 : 3);
    }
    EXPECT_GE(total, 10);
    EXPECT_LE(total, 12);
  }
  // Orders of four different sizes must turn up, not just the largest.
  EXPECT_EQ(kinds.size(), 4);
}

}  // namespace
}  // namespace game
