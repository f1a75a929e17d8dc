#include "engine/base/PerRun.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/goods/ResourceHandler.h"
#include "game/store/people/CustomerController.h"
#include "game/store/player/ErrandList.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/FirstProduct.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

// Sees to the eggs, and takes his time.
class EggHelper : public ResourceHandler {
 public:
  static auto Fields() { return ResourceHandler::Fields(); }
  void HandleProcessor(ResourceProcessor&) override {}
  bool IsBringing(int itemId, const ResourceProcessor&) const override { return itemId == kEgg; }
  int CountToTakeAt(ResourceProcessor& source) {
    currentProcessor = &source;
    return CountToTake();
  }
};
const engine::Registered<EggHelper> registeredEggHelper;

class IdleAdviceTest : public StationTest {
 protected:
  template <class Station>
  static Station& Start(const std::string& text, int slots) {
    auto& station = Add<Station>(text, slots);
    station.Init();
    return station;
  }
  static Shelf& AddCornShelf() {  // with room for one cob
    return Start<Shelf>("object CornShelf\n  Shelf Key=1_1 ProduceItemId=10 _producedObjectParent=S1\n", 1);
  }
  static Shelf& AddEggShelf(int slots = 2, const std::string& place = "0 0 0") {
    return Start<Shelf>(
        "object EggShelf at " + place + "\n  Shelf Key=1_1 ProduceItemId=14 " +
            (slots == 1 ? "_producedObjectParent=S1\n" : "_producedObjectParent=\"S1; S2\"\n"),
        slots);
  }
  // Makes corn of eggs.
  static FoodProcessor& AddOven(int room = 4) {
    return Start<FoodProcessor>(R"(
object Oven
  ConsumeUIRequirements
  FoodProcessor Key=1_3 ProduceItemId=10 _producedObjectParent=S1 consumeUiRequirements=self
    stackValue: )" + std::to_string(room) +
                                    R"(
    consumeObjectLists:
      - ItemId=14 ConsumeObjectTransforms=S2
)",
                                2);
  }
  // Makes flour of wheat.
  static FoodProcessor& AddMill() {
    return Start<FoodProcessor>(R"(
object Mill
  ConsumeUIRequirements
  FoodProcessor Key=1_4 ProduceItemId=12 stackValue=4 _producedObjectParent=S1 consumeUiRequirements=self
    consumeObjectLists:
      - ItemId=2 ConsumeObjectTransforms=S2
)",
                                2);
  }
  // The tutorial has let go of him.
  ResourceProcesserHandler& AddTaughtPlayer() {
    PlayerPrefsProperties::CurrentTutorialGuide.Set(TutorialGuideStep::Finished);
    return AddPlayer();
  }
  // Full.
  static NaturalProducer& AddField(const std::string& name, int itemId) {
    auto& field = Start<NaturalProducer>(
        "object " + name +
            "\n  NaturalProducer _producedObjectParent=S1 ProduceItemId=" + std::to_string(itemId) + "\n",
        1);
    field.FillFullProducedItem();
    return field;
  }
};

TEST_F(IdleAdviceTest, LeadsToWhatLiesReadyBeforeWhatHasToBeMade) {
  AddCornShelf();
  Start<Shelf>("object FlourShelf\n  Shelf Key=1_2 ProduceItemId=12 _producedObjectParent=\"S1; S2\"\n", 2);
  AddMill();
  AddField("Wheat", kWheat);
  const auto& corn = AddField("Corn", kCorn);
  AddTaughtPlayer();
  Wait(10);
  EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), &corn.Owner());
}

// Nothing that he does brings it, and he may stand there for minutes.
TEST_F(IdleAdviceTest, HelpsAlsoWhoeverStandsWhereCashTricklesIn) {
  AddCornShelf();
  const auto& corn = AddField("Corn", kCorn);
  AddTaughtPlayer();
  for (int coins = 1; coins <= 10; ++coins) {
    SaveDataManager::Instance().SetMoneyAmount(coins);
    Wait(1);
  }
  EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), &corn.Owner());
}

// Cash flies to him before he stands on it, and the arrow would send him to an empty place.
TEST_F(IdleAdviceTest, ShowsNothingAnyMoreThatHeHasReached) {
  AddPlayer().Owner().Add<engine::Body>();
  MainPlayerController& player = *MainPlayerController::Instance();
  auto& cash = Add<engine::Area>("object Cash\n  Area Radius=2.1\n").Owner();
  player.HintAt(cash);
  Wait(1);
  EXPECT_EQ(player.PlaceShownByArrow(), &cash);
  player.Owner().SetPosition({2, 0, 0});
  Wait(1);
  EXPECT_FALSE(player.PlaceShownByArrow());
}

// Who carries something that somebody needs is led to its own field there, whatever else he could do.
TEST_F(IdleAdviceTest, LeadsWithGoodsToTheFieldForThem) {
  const std::string fields = R"(    consumeObjectLists:
      - ItemId=12 ConsumeObjectTransforms=S1
      - ItemId=14 ConsumeObjectTransforms=S2
  object FlourField at 2 0 0
    ItemArea itemId=12
  object EggField at 4 0 0
    Area Width=1 Depth=1
    ItemArea itemId=14
)";
  const std::string oven = "object Oven\n  ConsumeUIRequirements\n  FoodProcessor Key=1_3 ProduceItemId=10 " +
                           std::string("stackValue=4 consumeUiRequirements=self ") +
                           "itemAreas=\"FlourField; EggField\"\n";
  const std::string bar = "object Bar\n  FoodCounter Key=1_5 consumeAreas=\"FlourField; EggField\"\n";
  ResourceProcesserHandler& player = AddTaughtPlayer();
  player.Owner().Add<engine::Body>();
  player._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  Add<TrashBin>("object Bin\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  for (const std::string& station : {oven, bar}) {
    player.Owner().SetPosition({50, 0, 50});
    auto& taker = Start<ResourceProcessor>(station + fields, 2);
    Wait(10);
    const engine::SceneObject* shown = MainPlayerController::Instance()->PlaceShownByArrow();
    ASSERT_TRUE(shown) << station;
    EXPECT_EQ(shown, taker.Owner().FindChild("EggField")) << station << shown->Path();
    player.Owner().SetPosition({2, 0, 0});
    for (int i = 0; i < 8; ++i) {
      Wait(0.5);
      EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), shown) << "he waits at the wrong one";
    }
    taker.Owner().DestroyNow();
  }
}

// Customers come first, but a shelf that has enough for them can wait while a machine that lacks the same
// stands still.
TEST_F(IdleAdviceTest, LeadsWithGoodsToAMachineThatStandsStillUnlessCustomersWaitForThem) {
  auto& shelf = AddEggShelf();
  auto& oven = AddOven();
  EXPECT_EQ(FindGoodsTaker(kEgg), &oven);
  shelf.PredictCustomerNum = 1;
  EXPECT_EQ(FindGoodsTaker(kEgg), &shelf);
  const auto bringTo = [&](ResourceProcessor& station) {
    ResourceProcesserHandler& hands = AddCarrier();
    hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
    station.Receive(hands, kEgg);
    Wait(0.1);
  };
  bringTo(shelf);
  EXPECT_EQ(FindGoodsTaker(kEgg), &oven);
  bringTo(oven);
  EXPECT_EQ(FindGoodsTaker(kEgg), &shelf);
}

// He stands right at it, but nobody takes anything through its back.
TEST_F(IdleAdviceTest, LeadsAroundAShelfWhoeverWaitsBehindIt) {
  auto& shelf = Start<Shelf>(R"(
object EggShelf
  Shelf Key=1_1 ProduceItemId=14 _producedObjectParent=S1
  Area Width=4 Depth=3 Offset="0 0 3"
)",
                             1);
  ResourceProcesserHandler& hands = AddTaughtPlayer();
  hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  hands.Owner().Add<engine::Body>();
  hands.Owner().SetPosition({0, 0, -2});
  Wait(10);
  for (int second = 0; second < 4; ++second) {
    Wait(1);
    EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), &shelf.Owner()) << second;
  }
}

// He may stand there and take it at once.
TEST_F(IdleAdviceTest, LeadsToWhatTheFirstMachineNeedsOnlyUntilItHasEverMadeAny) {
  const auto& wheat = AddField("Wheat at 50 0 80", kWheat);
  FoodProcessor& mill = AddMill();
  mill.Owner().Add<FirstProduct>([&](FirstProduct& first) { first.station = &mill; });
  AddPlayer();
  const MainPlayerController& player = *MainPlayerController::Instance();
  Wait(12);
  EXPECT_EQ(player.PlaceShownByArrow(), &wheat.Owner());
  SaveDataManager::Instance().SaveProcessorProducedNum("1_4", 0);
  Wait(12);
  EXPECT_FALSE(player.PlaceShownByArrow());
}

// Whoever has just fed it stands at the other one, and nothing comes of that.
TEST_F(IdleAdviceTest, LeadsToTheFieldWhereAMachineHandsOutWhatItHasMade) {
  AddCornShelf();
  auto& oven = Start<FoodProcessor>(R"(
object Oven at 50 0 52
  Area Width=8 Depth=8
  ConsumeUIRequirements
  FoodProcessor Key=1_3 ProduceItemId=10 stackValue=4 _producedObjectParent=S1 consumeUiRequirements=self
    consumeObjectLists:
      - ItemId=14 ConsumeObjectTransforms=S2
    itemAreas: EggField; CornField
  object EggField at -2 0 -2
    ItemArea itemId=14
  object CornField at 2 0 -2
    ItemArea itemId=10
)",
                                    2);
  oven.FillFullProducedItem();
  AddTaughtPlayer().Owner().Add<engine::Body>();
  Wait(8);
  EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), oven.Owner().FindChild("CornField"));
}

// A full oven wants more in a moment, unless it waits itself for somebody whose hands are free.
TEST_F(IdleAdviceTest, LeadsToTheBinOnlyWithGoodsThatKeepHimFromWhatIsNeeded) {
  auto& shelf = AddCornShelf();
  auto& oven = AddOven(1);
  Add<TrashBin>("object Bin at 0 0 30\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  shelf.FillFullProducedItem();
  oven.FillFullProducedItem();
  oven.ReturnFreeItemSlotPlace(kEgg);
  oven.AddConsumeObject(kEgg, Carried("egg"));
  ResourceProcesserHandler& hands = AddTaughtPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.resourceProcesserHandler = &hands;
  for (int i = 0; i < 3; ++i) hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  Take(shelf, 1);
  hands.Owner().SetPosition({6, 0, 0});
  Wait(8);
  ASSERT_TRUE(player.PlaceShownByArrow());
  EXPECT_EQ(player.PlaceShownByArrow()->Name, "Oven") << "it may have room when he comes";
  hands.Owner().SetPosition(oven.Owner().Position());
  Wait(6);
  ASSERT_TRUE(player.PlaceShownByArrow());
  EXPECT_EQ(player.PlaceShownByArrow()->Name, "Bin");
}

TEST_F(IdleAdviceTest, LeadsAlsoWithWhatLiesBetweenOtherGoods) {
  AddCornShelf().FillFullProducedItem();
  const auto& eggs = AddEggShelf();
  InHandItemsController& hands = *AddTaughtPlayer()._inHandItemsController;
  hands.SetItemInHand(Carried("corn"), kCorn);
  hands.SetItemInHand(Carried("egg"), kEgg);
  hands.SetItemInHand(Carried("corn"), kCorn);
  Wait(8);
  EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), &eggs.Owner());
}

// Staff may be faster, and then he would stand before it with his goods.
TEST_F(IdleAdviceTest, LeadsAwayFromAShelfThatOthersHaveFilled) {
  auto& shelf = AddEggShelf(1);
  AddOven();
  shelf.PredictCustomerNum = 1;
  AddTaughtPlayer()._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  const MainPlayerController& player = *MainPlayerController::Instance();
  Wait(8);
  ASSERT_EQ(player.PlaceShownByArrow(), &shelf.Owner());
  ResourceProcesserHandler& other = AddCarrier();
  other._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  shelf.Receive(other, kEgg);
  Wait(2);
  EXPECT_EQ(player.PlaceShownByArrow(), &shelf.Owner()) << "somebody may buy one in a moment";
  Wait(9);
  ASSERT_TRUE(player.PlaceShownByArrow());
  EXPECT_EQ(player.PlaceShownByArrow()->Name, "Oven");
}

// Cash beside him is his in a step; for that across the store he would carry his goods past those who need
// them.
TEST_F(IdleAdviceTest, LeadsWithGoodsToCashOnlyInPassing) {
  auto& shelf = AddEggShelf(2, "50 0 20");
  shelf.FillFullProducedItem();
  Take(shelf, 1);
  InHandItemsController& hands = *AddTaughtPlayer()._inHandItemsController;
  for (int i = 0; i < 2; ++i) hands.SetItemInHand(Carried("egg"), kEgg);
  const auto findShown = [&](const std::string& place) {
    auto& cash = Add<MoneyPack>("object Cash at " + place +
                                "\n  MoneyPack moneyStacks=Pile\n  object Pile\n    MoneyStack\n");
    cash.InitSetMoneyOnTable(20);
    Wait(10);
    const engine::SceneObject* shown = MainPlayerController::Instance()->PlaceShownByArrow();
    const std::string name = shown ? shown->Name : "nothing";
    cash.Owner().DestroyNow();
    return name;
  };
  EXPECT_EQ(findShown("50 0 53"), "Pile");
  EXPECT_EQ(findShown("50 0 30"), "Pile");
  EXPECT_EQ(findShown("50 0 80"), "EggShelf");
}

TEST_F(IdleAdviceTest, LeadsAcrossTheStoreOnlyToCashThatHelpsHimOn) {
  AddEggShelf();
  AddField("Eggs", kEgg);
  AddTaughtPlayer();
  auto& cash =
      Add<MoneyPack>("object Cash at 80 0 80\n  MoneyPack moneyStacks=Pile\n  object Pile\n    MoneyStack\n");
  cash.InitSetMoneyOnTable(20);
  const auto findShown = [this](int lackingMoney) {
    MainPlayerController::Instance()->LackingMoney = lackingMoney;
    Wait(25);
    const engine::SceneObject* shown = MainPlayerController::Instance()->PlaceShownByArrow();
    return shown ? shown->Name : "nothing";
  };
  EXPECT_EQ(findShown(500), "Eggs");
  EXPECT_EQ(findShown(50), "Pile");
}

// Both see the same customers, and one of them would come in vain.
TEST_F(IdleAdviceTest, HeAndHelpersLeaveEachOthersErrandsAlone) {
  Shelf& corn = AddCornShelf();
  AddEggShelf();
  auto& field = AddField("Corn", kCorn);
  AddField("Eggs", kEgg);
  auto& helper = AddCarrier().Owner().Add<EggHelper>();
  AddTaughtPlayer();
  const auto shown = [] { return MainPlayerController::Instance()->PlaceShownByArrow(); };
  for (int i = 0; i < 100 && !shown(); ++i) Wait(0.1);
  ASSERT_TRUE(shown());
  EXPECT_EQ(shown()->Name, "Corn");
  EXPECT_TRUE(corn.IsSeenTo(kCorn));
  EXPECT_EQ(helper.CountToTakeAt(field), 0) << "or he would find it empty";
  Wait(6);
  EXPECT_FALSE(corn.IsSeenTo(kCorn)) << "though he does nothing about it";
  EXPECT_GT(helper.CountToTakeAt(field), 0);
}

TEST_F(IdleAdviceTest, LeadsBehindTheTillThatNobodyServesWhereverMostCustomersAre) {
  const auto openTill = [](const std::string& name, int customers, bool isServed) -> CashRegister& {
    auto& till = Start<CashRegister>("object " + name + "\n  CashRegister\n", 0);
    till.customerNum = customers;
    till.CashierInRange = isServed;
    return till;
  };
  openTill("First", 5, true);
  const CashRegister& second = openTill("Second", 2, false);
  AddTaughtPlayer();
  Wait(8);
  EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), &second.Owner());
}

engine::PerRun<engine::Ref<engine::SceneObject>> pad;

void CallFromPad(OnPlayerAtLossEvent& event) {
  if (*pad) event.Caller = pad->Get();
}
const framework::Hears<OnPlayerAtLossEvent, &CallFromPad> callsFromPad;

// A pad that he can pay calls him all the time, and those who wait would go on waiting.
class ErrandListTest : public IdleAdviceTest {
 protected:
  void SetUp() override {
    IdleAdviceTest::SetUp();
    ResourceProcesserHandler& hands = AddTaughtPlayer();
    MainPlayerController::Instance()->resourceProcesserHandler = &hands;
    *pad = &engine::SceneObject::Create("Pad");
    auto& arrow = (*pad)->Add<engine::Model>();
    MainPlayerController::Instance()->SetTargetGuideArrowRenderer(&arrow);
  }
  // Who begins to wait now.
  static void AddCustomerFor(int itemId) {
    auto& customer = Add<CustomerController>("object Customer at 50 0 90\n  CustomerController\n");
    customer.CustomerNeedList().push_back({.ResourceId = itemId, .NeedResourcesAmount = 1});
    customer.OnServed();
  }
  static std::string Shown() {
    const engine::SceneObject* place = MainPlayerController::Instance()->PlaceShownByArrow();
    return place ? place->Name : "the pad";
  }
};

TEST_F(ErrandListTest, LeadsWithWhatTheyWantToThemAsLongAsHeMayFollow) {
  auto& shelf = AddEggShelf(2, "50 0 44");
  shelf.FillFullProducedItem();
  Take(shelf, 1);
  MainPlayerController::Instance()->InHandItems()->SetItemInHand(Carried("egg"), kEgg);
  Wait(5);
  EXPECT_EQ(Shown(), "the pad") << "there are some";
  Take(shelf, 1);
  Wait(2);
  EXPECT_EQ(Shown(), "the pad") << "it is only one, and nobody stands there";
  shelf.customerNum = 1;
  Wait(2);
  EXPECT_EQ(Shown(), "EggShelf");
  Wait(40);
  EXPECT_EQ(Shown(), "EggShelf") << "he only stands there";
}

// Also after he has been sent elsewhere, for he may have taken the eggs on the way.
TEST_F(ErrandListTest, LeadsWithTwoKindsOfGoodsToWhereOneIsMissed) {
  AddCornShelf();
  Shelf& eggs = AddEggShelf();
  InHandItemsController& hands = *MainPlayerController::Instance()->InHandItems();
  hands.SetItemInHand(Carried("egg"), kEgg);
  for (int i = 0; i < 2; ++i) hands.SetItemInHand(Carried("corn"), kCorn);
  Wait(2);
  EXPECT_EQ(Shown(), "CornShelf");
  eggs.customerNum = 1;
  Wait(2);
  EXPECT_EQ(Shown(), "EggShelf");
}

TEST_F(ErrandListTest, LeadsNobodyToGoodsWithFullArms) {
  MainPlayerController& player = *MainPlayerController::Instance();
  player.InHandItems()->SetInHandCapacity(1);
  Wait(1);
  player.HintAt(AddField("Wheat at 50 0 90", kWheat).Owner());
  Wait(1);
  EXPECT_EQ(Shown(), "Wheat");
  player.InHandItems()->SetItemInHand(Carried("corn"), kCorn);
  Wait(0.2);
  EXPECT_EQ(Shown(), "the pad");
}

TEST_F(ErrandListTest, GoesFarOnlyWithMoreThanOnePiece) {
  AddEggShelf().customerNum = 1;
  InHandItemsController& hands = *MainPlayerController::Instance()->InHandItems();
  hands.SetItemInHand(Carried("egg"), kEgg);
  Wait(2);
  EXPECT_EQ(Shown(), "the pad");
  hands.SetItemInHand(Carried("egg"), kEgg);
  Wait(2);
  EXPECT_EQ(Shown(), "EggShelf");
}

TEST_F(ErrandListTest, LeadsOutsideOnlyWithAllThatACarLacks) {
  auto& shelf = AddEggShelf(2, "50 0 44");
  shelf.customerNum = 1;
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  framework::EventCenter::RegisterEvent<OnGoodsOfferedEvent>({&shelf, [&](OnGoodsOfferedEvent& offer) {
                                                                offer.Taker = &car;
                                                                offer.MissingNum = 2;
                                                              }});
  InHandItemsController& hands = *MainPlayerController::Instance()->InHandItems();
  hands.SetItemInHand(Carried("egg"), kEgg);
  Wait(2);
  EXPECT_EQ(Shown(), "EggShelf");
  hands.SetItemInHand(Carried("egg"), kEgg);
  Wait(2);
  EXPECT_EQ(Shown(), "Car");
}

// Several lie side by side in a new store, and their arrows are the same ones, lent again.
TEST_F(ErrandListTest, LetsThemHaveTheirTurnBetweenTwoPads) {
  (*pad)->SetPosition({50, 0, 52});
  AddEggShelf(2, "50 0 44").customerNum = 1;
  AddField("Eggs at 50 0 90", kEgg);
  AddCustomerFor(kEgg);
  Wait(35);
  EXPECT_EQ(Shown(), "the pad") << "it is right here";
  (*pad)->SetPosition({50, 0, 48});
  Wait(1);
  EXPECT_EQ(Shown(), "Eggs");
}

TEST_F(ErrandListTest, LeadsToWhoeverHasWaitedLongAndThenToThePad) {
  auto& till = Start<CashRegister>("object Till at 50 0 80\n  CashRegister\n", 0);
  till.customerNum = 1;
  auto& customer = Add<CustomerController>("object Customer at 50 0 90\n  CustomerController\n");
  customer.OnServed();
  Wait(25);
  EXPECT_EQ(Shown(), "the pad");
  Wait(7);
  EXPECT_EQ(Shown(), "Till");
  Wait(21);
  EXPECT_EQ(Shown(), "the pad") << "or else the store never grows";
}

TEST_F(ErrandListTest, LeadsToACrowdAtATillBeforeAnybodyHasWaitedLong) {
  Start<CashRegister>("object Till at 50 0 80\n  CashRegister\n", 0).customerNum = 3;
  Wait(4);
  EXPECT_EQ(Shown(), "the pad") << "which has only just called him";
  Wait(2);
  EXPECT_EQ(Shown(), "Till");
  Wait(8);
  EXPECT_EQ(Shown(), "Till") << "until it is served, or he has other plans";
}

TEST_F(ErrandListTest, LeadsToThemAlsoWhileCashComesToHimAndNoPadCalls) {
  MainPlayerController::Instance()->SetTargetGuideArrowRenderer(nullptr);
  Start<CashRegister>("object Till at 50 0 80\n  CashRegister\n", 0).customerNum = 1;
  Add<CustomerController>("object Customer at 50 0 90\n  CustomerController\n").OnServed();
  for (int second = 0; second < 32; ++second) {
    Wallet::OfStore().Keep(1);
    Wait(1);
  }
  EXPECT_EQ(Shown(), "Till");
}

// Corn lies ready for somebody else, flour has to be ground, and what the mill needs sells, too.
TEST_F(ErrandListTest, LeadsToTheFirstStepForWhoeverHasWaitedLongest) {
  const auto addShelf = [](const std::string& key, int itemId) {
    Start<Shelf>("object Shelf" + key + "\n  Shelf Key=" + key + " ProduceItemId=" + std::to_string(itemId) +
                     " _producedObjectParent=\"S1; S2; S3; S4\"\n",
                 4)
        .customerNum = 1;
  };
  addShelf("1_1", kCorn);
  addShelf("1_2", kFlour);
  addShelf("1_3", kWheat);
  AddMill();
  AddField("Corn", kCorn);
  AddField("Wheat", kWheat);
  AddCustomerFor(kFlour);
  Wait(3);
  AddCustomerFor(kCorn);
  AddCustomerFor(kWheat);
  Wait(28);
  EXPECT_EQ(Shown(), "Wheat");
  MainPlayerController::Instance()->InHandItems()->SetItemInHand(Carried("wheat"), kWheat);
  Wait(2);
  EXPECT_EQ(Shown(), "Mill");
}

// One egg isn't worth a way of its own, but nobody fetches more while the oven stands still without it.
TEST_F(ErrandListTest, LeadsWithWhatIsMissingBeforeMoreOfItIsFetched) {
  AddCornShelf().customerNum = 1;
  AddOven();
  AddField("Eggs at 50 0 60", kEgg);
  AddCustomerFor(kCorn);
  Wait(32);
  EXPECT_EQ(Shown(), "Eggs");
  MainPlayerController::Instance()->InHandItems()->SetItemInHand(Carried("egg"), kEgg);
  Wait(2);
  EXPECT_EQ(Shown(), "Oven");
}

TEST_F(ErrandListTest, LeadsNobodyWhoHasSwitchedTheArrowsOff) {
  Start<CashRegister>("object Till at 50 0 80\n  CashRegister\n", 0).customerNum = 3;
  Wait(6);
  EXPECT_EQ(Shown(), "Till");
  PlayerPrefsProperties::EnableTutorialArrow.Set(false);
  Wait(6);
  EXPECT_EQ(Shown(), "the pad");
}

// It has told him of the goods, and wants more of them.
TEST_F(ErrandListTest, LeadsOnForAnOrderAlsoWithAPieceOfSomethingElse) {
  AddField("Corn at 50 0 60", kCorn);
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  const auto wait = [&] {
    for (int i = 0; i < 20; ++i) {
      MainPlayerController::Instance()->Want(
          {.place = &car, .goods = {kCorn}, .isAsked = false, .end = engine::Time::Now() + 1});
      Wait(0.2);
    }
  };
  MainPlayerController::Instance()->InHandItems()->SetItemInHand(Carried("egg"), kEgg);
  wait();
  EXPECT_EQ(Shown(), "Corn");
  MainPlayerController::Instance()->InHandItems()->SetItemInHand(Carried("corn"), kCorn);
  wait();
  EXPECT_EQ(Shown(), "Car");
}

// Who hasn't asked is only told so once, and with his arms full of something else he goes on with that.
TEST_F(ErrandListTest, LeadsOnForAnOrderThatHeAskedForWhateverElseTellsOfIt) {
  Add<TrashBin>("object Bin at 50 0 60\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  MainPlayerController& player = *MainPlayerController::Instance();
  while (player.InHandItems()->GetFreeSlotNum() > 0) {
    player.InHandItems()->SetItemInHand(Carried("egg"), kEgg);
  }
  for (int i = 0; i < 20; ++i) {
    for (const bool isAsked : {true, false}) {
      player.Want({.place = &car, .goods = {kCorn}, .isAsked = isAsked, .end = engine::Time::Now() + 1});
    }
    Wait(0.4);
  }
  EXPECT_EQ(Shown(), "Bin");
}

// With room for the rest of it he needn't go round the store with the others first.
TEST_F(ErrandListTest, LeadsToTheRestOfAnOrderWithWhateverLeavesRoomForIt) {
  AddField("Corn at 50 0 60", kCorn);
  Add<TrashBin>("object Bin at 50 0 60\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  MainPlayerController& player = *MainPlayerController::Instance();
  player.InHandItems()->SetInHandCapacity(5);
  while (player.InHandItems()->GetFreeSlotNum() > 1) {
    player.InHandItems()->SetItemInHand(Carried("egg"), kEgg);
  }
  for (const auto& [goods, place] :
       {std::pair(std::vector{kCorn}, "Corn"), {std::vector{kCorn, kCorn}, "Bin"}}) {
    player.Want({.place = &car, .goods = goods, .end = engine::Time::Now() + 9});
    Wait(0.5);
    EXPECT_EQ(Shown(), place);
  }
}

TEST_F(ErrandListTest, LeadsToWhatAnOrderStillLacksAsSoonAsTheRestIsThere) {
  AddField("Corn at 50 0 60", kCorn);
  AddField("Eggs at 50 0 90", kEgg);
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  for (const auto& [goods, field] :
       {std::pair(std::vector{kCorn, kEgg}, "Corn"), {std::vector{kEgg}, "Eggs"}}) {
    MainPlayerController::Instance()->Want({.place = &car, .goods = goods, .end = engine::Time::Now() + 9});
    Wait(0.5);
    EXPECT_EQ(Shown(), field);
  }
}

// Others want it, too.
TEST_F(ErrandListTest, LeadsWithWhatAnOrderIsMadeOfToTheMachineThatLacksIt) {
  Start<Shelf>("object WheatShelf\n  Shelf Key=1_2 ProduceItemId=2 _producedObjectParent=S1\n", 1);
  AddMill();
  MainPlayerController::Instance()->InHandItems()->SetItemInHand(Carried("wheat"), kWheat);
  MainPlayerController::Instance()->Want(
      {.place = &engine::SceneObject::Create("Car"), .goods = {kFlour}, .end = engine::Time::Now() + 5});
  Wait(1);
  EXPECT_EQ(Shown(), "Mill");
}

// He has the flour, and a mill would take his wheat for more of it.
TEST_F(ErrandListTest, LeadsToAMachineOnlyForWhatTheOrderLacks) {
  AddMill();
  AddField("Wheat", kWheat);
  Start<FoodProcessor>(R"(
object Henhouse
  ConsumeUIRequirements
  FoodProcessor Key=1_5 ProduceItemId=14 _producedObjectParent=S1 consumeUiRequirements=self
    consumeObjectLists:
      - ItemId=2 ConsumeObjectTransforms=S2
)",
                       2);
  InHandItemsController& hands = *MainPlayerController::Instance()->InHandItems();
  hands.SetItemInHand(Carried("flour"), kFlour);
  hands.SetItemInHand(Carried("wheat"), kWheat);
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  car.SetPosition({50, 0, -90});
  for (const auto& [goods, place] :
       {std::pair(std::vector{kFlour, kWheat, kWheat}, "Wheat"), {std::vector{kFlour, kEgg}, "Henhouse"}}) {
    MainPlayerController::Instance()->Want({.place = &car, .goods = goods, .end = engine::Time::Now() + 5});
    Wait(1);
    EXPECT_EQ(Shown(), place);
  }
}

// With full arms he goes out. Else he would only fetch more wheat, which is for the mill, too.
TEST_F(ErrandListTest, PutsOffNobodysWayOutForAPieceBesideWhatTheCarWants) {
  AddMill();
  AddField("Wheat", kWheat);
  InHandItemsController& hands = *MainPlayerController::Instance()->InHandItems();
  hands.SetInHandCapacity(5);
  hands.SetItemInHand(Carried("wheat"), kWheat);
  engine::SceneObject& car = engine::SceneObject::Create("Car");
  car.SetPosition({50, 0, -90});
  for (const auto& [freeHands, place] : {std::pair(1, "Mill"), {0, "Car"}}) {
    while (hands.GetFreeSlotNum() > freeHands) hands.SetItemInHand(Carried("flour"), kFlour);
    MainPlayerController::Instance()->Want(
        {.place = &car, .goods = std::vector(20, kFlour), .end = engine::Time::Now() + 9});
    Wait(6);
    EXPECT_EQ(Shown(), place);
  }
}

// He has brought the first, and its field takes nothing of the rest.
TEST_F(IdleAdviceTest, TellsTheFieldsOfAStationApart) {
  auto& bar = Start<FoodCounter>(R"(
object Bar
  FoodCounter Key=1_5 consumeAreas="FlourField; EggField"
    consumeObjectLists:
      - ItemId=12 ConsumeObjectTransforms=S1
      - ItemId=14 ConsumeObjectTransforms=S2
  object FlourField
    ItemArea itemId=12
  object EggField
    ItemArea itemId=14
)",
                                 2);
  EXPECT_TRUE(HasRoomAt(*bar.Owner().FindChild("EggField"), kEgg));
  EXPECT_FALSE(HasRoomAt(*bar.Owner().FindChild("FlourField"), kEgg));
}

TEST_F(IdleAdviceTest, LaysTheWaymarkOnTheWayThatTheArrowShows) {
  engine::SceneObject::Create("Eye").Add<engine::Camera>();  // which looks the other way
  AddCornShelf();
  AddField("Corn at 50 0 20", kCorn);
  AddTaughtPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.waymark = &engine::SceneObject::Create("Waymark").Add<Waymark>();
  player.guideArrow = &engine::SceneObject::Create("Arrow");
  const auto& ahead = player.waymark->Owner().Add<engine::Model>();
  const auto& atHisFeet = player.guideArrow->Add<engine::Model>();
  const auto wayAlongZ = [&] { return player.waymark->Owner().Forward().z; };
  Wait(7);
  ASSERT_TRUE(player.waymark->Owner().IsActive());
  EXPECT_LT(wayAlongZ(), -0.9f);
  player.Owner().SetPosition(player.waymark->Owner().Position());
  Wait(0.4);
  EXPECT_LT(player.waymark->Owner().Position().z, player.Owner().Position().z - 5) << "he has reached it";
  player.HintAt(
      Start<NaturalProducer>("object Wheat at 50 0 90\n  NaturalProducer Key=1_5 ProduceItemId=2\n", 1)
          .Owner());
  EXPECT_FALSE(player.waymark->Owner().IsActive());
  Wait(3);
  EXPECT_GT(wayAlongZ(), 0.9f);
  const auto colorOf = [](const engine::Model& arrow) {
    return engine::TextForm<engine::SlotColors>::Write(arrow.Colors);
  };
  EXPECT_EQ(colorOf(ahead), "arrow orange");
  EXPECT_EQ(colorOf(atHisFeet), "arrow orange");
}

}  // namespace
}  // namespace game
