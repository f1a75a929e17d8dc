/*
 * Plays whole visits to a counter and checks what lies on it, what the save holds and which
 * payment and stocking events go out. A guest's order runs from joining the queue through
 * deliveries to one payment, while Till listens for the events. The other tests cover a carrier
 * with too many goods, a store that is opened again, and a fill while something is on its way.
 * Places are always reserved before goods are added.
 */
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/quests/QuestEvents.h"
#include "game/store/people/CustomerController.h"
#include "game/store/people/WorkerTest.h"
#include "game/store/stations/FoodCounter.h"

namespace game {
namespace {

// Somebody who stands at the counter already, and wants what the test says.
class Guest : public CustomerController {
 public:
  void Want(int itemId, int amount) {
    order.needs.push_back({.ResourceId = itemId, .NeedResourcesAmount = amount});
  }
};
const engine::Registered<Guest> registeredGuest;

// Remembers what was paid, and what quests count.
class Till : public engine::Object {
 public:
  Till() {
    framework::EventCenter::RegisterEvent<OnCustomerPayEvent, &Till::OnPay>(this);
    framework::EventCenter::RegisterEvent<OnStockShelves, &Till::OnStock>(this);
  }
  void OnPay(OnCustomerPayEvent& event) {
    payments.push_back(event.PaidMoney);
    sold += event.ItemNum;
  }
  void OnStock(OnStockShelves& event) { stocked += event.StockingNum; }

  std::vector<int> payments;
  int sold = 0;
  int stocked = 0;
};

class FoodCounterTest : public WorkerTest {
 protected:
  static FoodCounter& AddCounter() {
    auto& counter = Add<FoodCounter>(R"(
object Counter
  FoodCounter
    consumeObjectLists:
      - ItemId=10 ConsumeObjectTransforms="Corn1; Corn2"
      - ItemId=12 ConsumeObjectTransforms="Flour1; Flour2"
  object Corn1
  object Corn2
  object Flour1
  object Flour2
)");
    // The key has to be there before Init, because the saved numbers are found under names that
    // begin with it, such as 2_7_12 for flour.
    counter.Key = "2_7";
    counter.Init();
    return counter;
  }
  // Follows the order of a real delivery: first the place is reserved, then the item takes it up,
  // so the predicted number counts it once.
  static void Bring(FoodCounter& counter, int itemId, const std::string& name) {
    counter.ReturnFreeItemSlotPlace(itemId);
    counter.AddItem(itemId, Carried(name));
  }
};

TEST_F(FoodCounterTest, AnOrderFilledInTwoDeliveriesIsPaidOnce) {
  Add<engine::Component>("object Values\n  ValueManager\n");
  const Till till;
  FoodCounter& counter = AddCounter();
  Bring(counter, kFlour, "flour");
  Bring(counter, kCorn, "corn");
  auto& guest =
      Add<Guest>("object Guest\n  ResourceItemTransformer\n  Guest _resourceItemTransformer=self\n");
  guest.Want(kFlour, 2);
  guest.Want(kCorn, 1);
  counter.AddMovingCustomer(&guest);
  counter.CustomerArrive(&guest);
  Wait(2);
  EXPECT_EQ(counter.GetItemNum(kFlour), 1);  // nobody serves
  counter.OnCashierIn();
  Wait(2);
  EXPECT_EQ(counter.GetItemNum(kFlour) + counter.GetItemNum(kCorn), 0);
  EXPECT_EQ(guest.GetMissingNum(kFlour), 1);
  const auto& save = framework::SaveDataHelper::Instance();
  EXPECT_EQ(save.GetInt("2_7_12", 0), 1);  // else a game that is killed now has neither goods nor money
  EXPECT_EQ(counter.customerNum, 1);
  // The guest still lacks one flour, so of these two one completes his order and the other stays.
  // That leaves 1 in the save for flour and 0 for corn, and only now is anything paid, for all 3
  // goods together.
  Bring(counter, kFlour, "flour");
  Bring(counter, kFlour, "flour");
  Wait(2);
  EXPECT_EQ(till.payments, std::vector{19});
  EXPECT_EQ(till.sold, 3);
  EXPECT_EQ(save.GetInt("2_7_12", 0), 1);
  EXPECT_EQ(save.GetInt("2_7_10", -1), 0);
  EXPECT_EQ(counter.customerNum, 0);
  EXPECT_EQ(counter.GetItemNum(kFlour), 1);
}

TEST_F(FoodCounterTest, CountsWhatItIsBrought) {
  const Till till;
  ResourceProcesserHandler& hands = AddCarrier();
  for (int i = 0; i < 3; ++i) hands._inHandItemsController->SetItemInHand(Carried("corn"), kCorn);
  AddCounter().Receive(hands, kCorn);
  EXPECT_EQ(till.stocked, 2);  // there is room for no more
}

TEST_F(FoodCounterTest, ItsGoodsAreThereAgainAsFarAsThereIsRoom) {
  Bring(AddCounter(), kCorn, "corn");
  // More than the two places for flour can hold, so 2 of the 5 come back and flour counts as full,
  // while corn still has room for one.
  framework::SaveDataHelper::Instance().SetInt("2_712", 5);
  OpenAgain();
  const FoodCounter& counter = AddCounter();
  EXPECT_EQ(counter.GetItemNum(kCorn), 1);
  EXPECT_EQ(counter.GetItemNum(kFlour), 2);
  EXPECT_TRUE(counter.IsItemFullConsumed(kFlour));
  EXPECT_FALSE(counter.IsFullConsumed());
}

TEST_F(FoodCounterTest, FilledItKeepsTheRoomOfWhatIsOnItsWay) {
  FoodCounter& counter = AddCounter();
  // One of the two corn places is now promised, so the fill may lay down only one corn. The item
  // that arrives afterwards brings the number to 2.
  counter.ReturnFreeItemSlotPlace(kCorn);
  counter.FillFullProducedItem();
  EXPECT_TRUE(counter.IsFullConsumed());
  EXPECT_EQ(counter.GetItemNum(kFlour), 2);
  counter.AddItem(kCorn, Carried("corn"));
  EXPECT_EQ(counter.GetItemNum(kCorn), 2);
}

}  // namespace
}  // namespace game
