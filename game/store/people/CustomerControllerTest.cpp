/*
 * Plays whole visits of customers in a small store built from text scenes, and checks shelves,
 * counters and registers after a given number of seconds. The fixture writes a price table, opens
 * the engine again, adds the managers and unlocks corn and eggs; the tests then add the stations
 * and customers they need. Wait lets the game run, so the expectations between two waits describe
 * one moment. Where the goods matter, the random numbers are foretold before the customer's Init,
 * because that is where his wants are drawn.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/UpgradeManager.h"
#include "game/quests/QuestEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/people/CustomerController.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

constexpr std::string_view kManagers = R"(
object Managers
  CustomerManager
  ValueManager
  Ground Width=40 Depth=20
)";

// Corn stands at -8 and eggs at 8, with the register between them at 0, so a customer who wants
// both has to cross the store.
constexpr std::string_view kCornShelf = R"(
object Corn
  Shelf ProduceItemId=10 CustomerPoints=Queue
    _producedObjectParent: S1; S2; S3; S4; S5; S6
  object Queue
    CustomerPoint customerEntryPoint=Entry
      customerPointDetails:
        - point=Head
    object Entry at -8 2
    object Head at -8 0
)";
constexpr std::string_view kEggShelf = R"(
object Eggs
  Shelf ProduceItemId=14 CustomerPoints=Queue
    _producedObjectParent: S1; S2; S3; S4; S5; S6
  object Queue
    CustomerPoint customerEntryPoint=Entry
      customerPointDetails:
        - point=Head
    object Entry at 8 2
    object Head at 8 0
)";
constexpr std::string_view kRegister = R"(
object Register
  CashRegister CustomerPoints=Queue
  object Queue
    CustomerPoint customerEntryPoint=Entry
      customerPointDetails:
        - point=Head
    object Entry at 0 6
    object Head at 0 4
)";
// There is a single seat, so a second guest can only eat where the first one did.
constexpr std::string_view kBarWithOneSeat = R"(
object Bar
  FoodCounter CustomerPoints=Seats
    consumeObjectLists:
      - ItemId=10 ConsumeObjectTransforms="S1; S2; S3"
      - ItemId=14 ConsumeObjectTransforms="S4; S5; S6"
  object Seats
    CustomerPoint customerEntryPoint=Entry
      customerPointDetails:
        - point=Seat isSeat=true
    object Entry at -8 2
    object Seat at -8 0
)";
// Both ends of the range are 5, so the number wanted of a good doesn't depend on chance.
constexpr std::string_view kCustomer = R"(
object Customer
  Agent Speed=4
  CustomerController countItemRange="5 5"
)";

class CustomerControllerTest : public StationTest {
 protected:
  CustomerControllerTest() {
    // Written before OpenAgain, as is the feature table in a later test. The payment expected
    // further down is worked out from these two prices.
    engine::Files::Write(engine::Files::Join(engine::Folders::Data(), "tables/ItemData.csv"),
                         "pk_key,price\n10,5\n14,14\n");
    OpenAgain();
    Add<engine::Component>(kManagers);
    for (const int itemId : {kCorn, kEgg}) ProducerManager::Instance().AddUnlockType(itemId);
  }
  Shelf& AddShelf(std::string_view text, int stock) {
    auto& shelf = Add<Shelf>(text, 6);
    shelf.Init();
    Bring(shelf, stock);
    return shelf;
  }
  static void Bring(Shelf& shelf, int num) {
    for (int i = 0; i < num; ++i) {
      // A free slot is asked for before each object is added, and the delivery is closed once,
      // after the last. With num 0 only the closing call is made.
      shelf.ReturnFreeItemSlotPlace();
      shelf.AddConsumeObject(Carried("something"));
    }
    shelf.OnWorkerFinishHandling();
  }
};

TEST_F(CustomerControllerTest, TakesWhatThereIsWaitsForTheRestAndPaysForAll) {
  Shelf& corn = AddShelf(kCornShelf, 2);
  Shelf& eggs = AddShelf(kEggShelf, 6);
  auto& customer = Add<CustomerController>(kCustomer);
  engine::Random::Shared().Foretell({0, 0, 0.9f});  // corn first, and then more
  customer.Init();
  EXPECT_EQ(customer.ReturnCustomerNeedsTypeList(), (std::vector{kCorn, kEgg}));
  Wait(5);
  // Six eggs less the five he wants. He begins here although corn comes first in his list.
  EXPECT_EQ(eggs.ProducedItemNum(), 1);  // that shelf was the fuller one
  Wait(10);
  EXPECT_EQ(corn.ProducedItemNum(), 0);
  // The shelf had two of the five.
  EXPECT_EQ(customer.GetMissingNum(kCorn), 3);
  Wait(60);
  EXPECT_GT(customer.SecondsWaited(), 60);
  // The three pieces are credited to him as soon as the delivery is finished, with no Wait in
  // between.
  Bring(corn, 3);
  EXPECT_EQ(customer.GetMissingNum(kCorn), 0);
  EXPECT_EQ(corn.PredictCustomerNum + eggs.PredictCustomerNum, 0);
  Wait(5);

  // There is a register only now, and somebody behind it later still.
  auto& cashRegister = Add<CashRegister>(kRegister);
  cashRegister.Init();
  std::string story;
  framework::EventCenter::RegisterEvent<OnCustomerPayEvent>(
      {&customer, [&](OnCustomerPayEvent& event) {
         story += engine::Format("{0} for {1}", event.PaidMoney, event.ItemNum);
       }});
  framework::EventCenter::RegisterEvent<OnItemSellEvent>(
      {&customer,
       [&](OnItemSellEvent& event) { story += engine::Format(", {0} of {1}", event.Num, event.TypeId); }});
  UpgradeManager::Instance().SetRvBoost(UpgradeType::MONEY_EARNED_FROM_SALES, 2);
  Wait(6);
  // He has come to the register and is counted there, but nothing is paid before somebody is
  // behind it.
  EXPECT_EQ(cashRegister.customerNum, 1);
  EXPECT_EQ(story, "");
  cashRegister.CashierInRange = true;
  Wait(1);
  // Five corn at 5 and five eggs at 14 make 25 + 70 = 95, which the boost doubles to 190. The
  // order of the text also checks that the pay event comes before the sell events, and that there
  // is one of these for each good.
  EXPECT_EQ(story, "190 for 10, 5 of 10, 5 of 14");
  EXPECT_EQ(cashRegister.customerNum, 0);
}

TEST_F(CustomerControllerTest, NobodyQueuesAtATillWithoutACashierWhileAnotherHasOne) {
  auto& near = Add<CashRegister>("object Near at 1 0 0\n  CashRegister\n");
  auto& far = Add<CashRegister>("object Far at 9 0 0\n  CashRegister\n");
  near.Init();
  far.Init();
  // Asked from the origin, with the registers 1 and 9 away. Distance decides while neither has a
  // cashier or both have one; a cashier at only one of them outweighs distance.
  const auto chosen = [] { return ProcessorsManager::Instance()->ReturnClosestRegisteryToPoint({0, 0, 0}); };
  EXPECT_EQ(chosen(), &near);
  far.CashierInRange = true;
  EXPECT_EQ(chosen(), &far);
  near.CashierInRange = true;
  EXPECT_EQ(chosen(), &near);
}

TEST_F(CustomerControllerTest, WhoWantsTwoGoodsAtOnceTakesWhatThereIsAndWaitsForTheOther) {
  engine::Files::Write(engine::Files::Join(engine::Folders::Data(), "tables/EnableFeature.csv"),
                       "pk_key,value,GeoFilteredCountries\nEnableNewCustomerLogic,2,\n");
  // Opening again comes after the feature table is written, and the managers and unlocked goods
  // are then set up anew, as in the constructor. kindsAtOnce has to be set before the customer's
  // Init, which draws his wants.
  OpenAgain();
  Add<engine::Component>(kManagers);
  CustomerManager::Instance()->kindsAtOnce = 2;
  for (const int itemId : {kCorn, kEgg}) ProducerManager::Instance().AddUnlockType(itemId);
  Shelf& corn = AddShelf(kCornShelf, 0);
  AddShelf(kEggShelf, 6);
  auto& cashRegister = Add<CashRegister>(kRegister);
  cashRegister.Init();
  auto& customer = Add<CustomerController>(kCustomer);
  engine::Random::Shared().Foretell({0, 0});  // corn first
  customer.Init();
  EXPECT_EQ(customer.ReturnCustomerNeedsTypeList(), (std::vector{kCorn, kEgg}));
  Wait(20);
  EXPECT_EQ(customer.GetMissingNum(kEgg), 0);
  EXPECT_GT(customer.GetMissingNum(kCorn), 0);
  // Having all his eggs doesn't send him to pay while corn is missing.
  EXPECT_EQ(cashRegister.customerNum, 0);
  Bring(corn, 6);
  Wait(20);
  EXPECT_EQ(customer.GetMissingNum(kCorn), 0);
  // No cashier is there, so he stays counted in the queue.
  EXPECT_EQ(cashRegister.customerNum, 1);
}

// Whose seat it was is still on his way out.
TEST_F(CustomerControllerTest, EatsInPeaceWhereSomebodyElseSatBefore) {
  auto& bar = Add<FoodCounter>(kBarWithOneSeat, 6);
  bar.Init();
  bar.OnCashierIn();
  const CustomerPoint& seats = *bar.CustomerPoints;
  const auto isEating = [&] { return seats.IsLingering(seats.customerPointDetails.front()); };
  const auto serve = [&] {
    auto& guest = Add<CustomerController>(
        "object Guest\n  Agent Speed=4\n  CustomerController countItemRange=\"1 1\"\n");
    guest.IsInRestaurant = true;
    guest.Init();
    bar.FillFullProducedItem();
    Wait(6);
    return engine::Ref(&guest);
  };
  const auto first = serve();
  EXPECT_TRUE(isEating());
  serve();
  // The first guest leaves for good while the second is in the seat. This must not end the second
  // one's meal, so the point still lingers after ten seconds and is free only after ten more.
  first->ReturnCustomerToPool();
  Wait(10);
  EXPECT_TRUE(isEating());
  Wait(10);
  EXPECT_FALSE(isEating());
}

TEST_F(CustomerControllerTest, NobodyWantsWhatTooManyWantAlready) {
  CustomerManager& manager = *CustomerManager::Instance();
  std::vector<CustomerController*> customers;
  const auto come = [&] {
    auto& customer = *customers.emplace_back(&Add<CustomerController>(kCustomer));
    engine::Random::Shared().Foretell({0, 0, 0});  // the first good there is, and nothing else
    customer.Init();
    const std::vector<int> wants = customer.ReturnCustomerNeedsTypeList();
    return wants.empty() ? -1 : wants.front();
  };
  // Each good takes four customers. The foretold zeros pick the first good still available, so
  // corn fills up before eggs, and the ninth customer finds nothing.
  for (int i = 0; i < 4; ++i) EXPECT_EQ(come(), kCorn);
  for (int i = 0; i < 4; ++i) EXPECT_EQ(come(), kEgg);
  EXPECT_TRUE(manager.isCustomerPointsFull());
  // Takes out what was logged so far, so that the message found below comes from the ninth
  // customer.
  TakeLog();
  EXPECT_EQ(come(), -1);
  EXPECT_NE(TakeLog().find("Customer> No Available Types!"), std::string::npos);
  // One fewer wants eggs, three instead of four, which is enough to let the next customer choose
  // them.
  manager.ReduceCustomerNumOfType(kEgg);
  EXPECT_EQ(come(), kEgg);
}

}  // namespace
}  // namespace game
