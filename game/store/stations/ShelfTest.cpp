#include "engine/motion/Animator.h"
#include "engine/picture/Sprite.h"
#include "engine/walk/Body.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/IShelfCustomer.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/ProduceCapacityUi.h"
#include "game/store/stations/RvOverstockboostUIController.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"
#include "game/wardrobe/CharacterOutFit.h"
#include "game/wardrobe/HatLoader.h"

namespace game {
namespace {

constexpr std::string_view kShelf = R"(
object Shelf
  Shelf Key=1_2 ProduceItemId=14 CustomerPoints=Queue
    _producedObjectParent: S1; S2; S3; S4; S5; S6
  object Queue
    CustomerPoint customerEntryPoint=Place1
      customerPointDetails:
        - point=Place1
        - point=Place2
    object Place1
    object Place2 at 0 0 1
)";

// Walks when the test says so.
class Guest : public engine::Object, public IShelfCustomer {
 public:
  Guest(Shelf& shelf, int wanted) : shelf_(shelf), wanted_(wanted) { ++shelf.PredictCustomerNum; }

  void Join() {
    EXPECT_TRUE(shelf_.NextCustomerMovePointDetails());
    shelf_.AddCustomer(this);
    arrived_ = {this, [this] { shelf_.CustomerArrive(this); }};
  }
  void Walk() { std::exchange(arrived_, {})(); }

  void MoveForward(const CustomerPointDetails& place, engine::Callback<> arrived) override {
    z = place.Position().z;
    arrived_ = std::move(arrived);
  }
  void PickUpItemFromProcessor(engine::Callback<bool> callback) override {
    shelf_.ReturnProducedObjectList(wanted_,
                                    {this, [this, callback](const std::vector<engine::SceneObject*>& items) {
                                       wanted_ -= static_cast<int>(items.size());
                                       callback(wanted_ == 0);
                                     }});
  }
  int GetMissingNum(int itemId) const override { return itemId == kEgg ? wanted_ : 0; }

  float z = -1;

 private:
  Shelf& shelf_;
  int wanted_;
  engine::Callback<> arrived_;
};

class ShelfTest : public StationTest {
 protected:
  Shelf& AddShelf() {
    auto& shelf = Add<Shelf>(kShelf, 6);
    shelf.Init();
    return shelf;
  }
  static void Bring(Shelf& shelf, int num) {
    for (int i = 0; i < num; ++i) {
      ASSERT_TRUE(shelf.ReturnFreeItemSlotPlace());
      shelf.AddConsumeObject(Carried("egg"));
    }
    shelf.OnWorkerFinishHandling();
  }
};

TEST_F(ShelfTest, CountsWhatIsOnItsWay) {
  Shelf& shelf = AddShelf();
  EXPECT_EQ(shelf.ReturnFreeItemSlotPlace()->Name, "S1");
  EXPECT_EQ(shelf.ReturnFreeItemSlotPlace()->Name, "S2");
  EXPECT_EQ(shelf.GetAvailableConsumeItemNum(), 4);
  EXPECT_EQ(shelf.ProducedItemNum(), 0);
  shelf.AddConsumeObject(Carried("egg"));
  shelf.AddConsumeObject(Carried("egg"));
  EXPECT_EQ(Lying(shelf), "egg egg - - - -");
  Bring(shelf, 4);
  EXPECT_EQ(ConsumerManager::Instance().GetAvailableCount(kEgg), 0);
  TakeLog();
  EXPECT_FALSE(shelf.ReturnFreeItemSlotPlace());
  EXPECT_NE(TakeLog().find("Shelf> Predict Num over limit! Name:Shelf PredictNum:6 ItemNum:6"),
            std::string::npos);
  EXPECT_EQ(Take(shelf, 2), "egg egg");
  EXPECT_EQ(ConsumerManager::Instance().GetAvailableCount(kEgg), 1);

  OpenAgain();
  Shelf& again = AddShelf();
  EXPECT_EQ(again.ProducedItemNum(), 4);
  EXPECT_EQ(Take(again, 3), "egg egg egg");  // before their models have come
  EXPECT_EQ(Lying(again), "egg - - - - -");
}

TEST_F(ShelfTest, IsFilledAroundWhatIsOnItsWay) {
  Shelf& shelf = AddShelf();
  ASSERT_TRUE(shelf.ReturnFreeItemSlotPlace());
  shelf.FillFullProducedItem();
  EXPECT_EQ(shelf.ProducedItemNum(), 5);
  EXPECT_TRUE(shelf.IsFullConsumed());
  shelf.AddConsumeObject(Carried("egg"));
  EXPECT_EQ(shelf.ProducedItemNum(), 6);
}

TEST_F(ShelfTest, TellsItsSignHowFullItIs) {
  Write("motions/sign.motion", "parameter Fill float\nlayer Sight\n  state Shown\n");
  Shelf& shelf = Add<Shelf>(std::string(kShelf) + R"(
  object Sign off
    Animator Motion=sign
    ProduceCapacityUi
      capacityUi:
        needRootObject: self
)",
                            6);
  engine::SceneObject& sign = *shelf.Owner().FindChild("Sign");
  shelf.shelfUi = sign.Find<ProduceCapacityUi>();
  shelf.Init();
  const auto& animator = *sign.Find<engine::Animator>();
  EXPECT_EQ(animator.GetFloat("Fill"), 0);
  Bring(shelf, 3);
  RunFrames();
  EXPECT_EQ(animator.GetFloat("Fill"), 0.5f);
}

TEST_F(ShelfTest, ServesCustomersOneAfterAnother) {
  Shelf& shelf = AddShelf();
  Guest first(shelf, 3);
  Guest second(shelf, 3);
  first.Join();
  second.Join();
  Bring(shelf, 4);
  EXPECT_EQ(shelf.ProducedItemNum(), 4);  // nobody has arrived yet
  first.Walk();
  EXPECT_EQ(shelf.ProducedItemNum(), 1);
  EXPECT_EQ(shelf.PredictCustomerNum, 1);

  // The second one was still on his way to his first place when he was called to the front.
  EXPECT_EQ(second.z, 0);
  EXPECT_EQ(shelf.customerNum, 0);
  second.Walk();
  EXPECT_EQ(shelf.customerNum, 1);
  EXPECT_EQ(shelf.ProducedItemNum(), 0);
  EXPECT_EQ(shelf.ComputeHRStallTaskWeight(1), 6 + 1 + 2);
  Bring(shelf, 1);
  EXPECT_EQ(shelf.customerNum, 1);
  Bring(shelf, 2);
  EXPECT_EQ(shelf.customerNum, 0);
  EXPECT_EQ(shelf.ProducedItemNum(), 1);
}

TEST_F(ShelfTest, NobodyIsSentToAPlaceThatSomebodyHasMovedUpTo) {
  Shelf& shelf = AddShelf();
  Guest first(shelf, 1), second(shelf, 1), third(shelf, 1);
  first.Join();
  second.Join();
  EXPECT_FALSE(shelf.NextCustomerMovePointDetails());
  shelf.AddCustomer(&third);
  Bring(shelf, 2);
  first.Walk();
  EXPECT_EQ(third.z, 1);
  EXPECT_FALSE(shelf.NextCustomerMovePointDetails());
  second.Walk();
  EXPECT_EQ(third.z, 0);
  EXPECT_TRUE(shelf.NextCustomerMovePointDetails());
}

TEST_F(ShelfTest, TheOverstockBoostNeverLetsItGetEmpty) {
  Shelf& shelf = AddShelf();
  Bring(shelf, 1);
  shelf.ActivateInfiniteSupply();
  EXPECT_TRUE(shelf.IsFullConsumed());
  EXPECT_EQ(Take(shelf, 5), "egg egg egg egg egg");
  EXPECT_EQ(shelf.ProducedItemNum(), 1);
}

// Nobody walks without clothes.
void Dress(MainPlayerController& player) {
  auto& outfit = engine::SceneObject::Create("Outfit").Add<CharacterOutFit>();
  outfit.HeadTransform = &outfit.Owner();
  outfit.AnimationController = &outfit.Owner().Add<CharacterAnimationController>();
  player.WearOutfit(outfit, engine::SceneObject::Create("Hat").Add<HatLoader>());
}

bool walksByHimself = false;
const Occupation walking{[] { return walksByHimself; }};

TEST_F(ShelfTest, OffersToBeFilledOnlyToWhoBringsNothingAndStops) {
  Shelf& eggs = AddShelf();
  auto& offer = engine::SceneObject::Create("Offer").Add<RvOverstockboostUIController>();
  offer.fill = &engine::SceneObject::Create("Fill").Add<engine::Ring>();
  offer.ShowUI();
  eggs.rvOverstockboostUIController = &offer;
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController::Instance()->resourceProcesserHandler = &hands;
  offer.Owner().SetPosition(hands.Owner().Position());
  engine::Body& player = hands.Owner().Add<engine::Body>();
  Wait(0.5);
  const auto visit = [&] {
    eggs.OnAreaEntered(player);
    Wait(0.5);
    const bool isOffered = offer.fill->Value > 0;
    eggs.OnAreaLeft(player);
    return isOffered;
  };
  hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  EXPECT_FALSE(visit());
  EXPECT_EQ(hands.GetItemNum(), 0);
  EXPECT_TRUE(visit());
  MainPlayerController::Instance()->guideArrow = &engine::SceneObject::Create("Arrow");
  Dress(*MainPlayerController::Instance());
  GameJoystick::OnInputChange()({1, 0});
  EXPECT_FALSE(visit());
  GameJoystick::OnInputChange()({0, 0});
  EXPECT_TRUE(visit());
  engine::SceneObject& cash = Add<MoneyStack>("object Cash\n  Area Radius=2\n  MoneyStack\n").Owner();
  cash.SetPosition(hands.Owner().Position());
  EXPECT_FALSE(visit()) << "he has come for the cash beside it";
  cash.DestroyNow();
  EXPECT_TRUE(visit());
  walksByHimself = true;
  EXPECT_FALSE(visit()) << "he only comes past, on his way to an event";
  walksByHimself = false;
  offer.Owner().SetPosition(hands.Owner().Position() + glm::vec3(4, 0, 0));
  EXPECT_FALSE(visit());
}

// Stops there.
void WalkInto(ResourceProcessor& station) {
  GameJoystick::OnInputChange()({1, 0});
  MainPlayerController::Instance()->OnEnterResourceProcessor(station, station.ProduceItemId);
  GameJoystick::OnInputChange()({0, 0});
}

TEST_F(ShelfTest, GetsTheGoodsOfWhoCanFetchNothingWithFullHands) {
  AddShelf();
  auto& field = Add<NaturalProducer>("object Field at 20 0\n  NaturalProducer ProduceItemId=10\n");
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.resourceProcesserHandler = &hands;
  player.guideArrow = &engine::SceneObject::Create("Arrow");
  player.guideArrow->SetActive(false);
  hands.Owner().SetPosition({20, 0, 0});
  Wait(0.5);
  Dress(player);
  const auto visit = [&] {
    WalkInto(field);
    player.OnExitResourceProcessor(field, kEgg);  // its field for those, which he has crossed
    Wait(1);
    player.OnExitResourceProcessor(field, kCorn);
    return player.guideArrow->IsActive();
  };
  for (int i = 0; i < 2; ++i) hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  EXPECT_FALSE(visit());
  hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  EXPECT_TRUE(visit());
}

// He has come to feed it, whatever else could be done with his goods.
TEST_F(ShelfTest, ShowsWhoWaitsWhereAMachineGivesWhereItTakes) {
  AddShelf();
  auto& oven = Add<FoodProcessor>(R"(
object Oven at 20 0
  ConsumeUIRequirements
  FoodProcessor Key=1_3 ProduceItemId=10 stackValue=4 consumeUiRequirements=self itemAreas=EggField
    consumeObjectLists:
      - ItemId=14 ConsumeObjectTransforms=S1
  object EggField at 4 0 0
    ItemArea itemId=14
)",
                                  1);
  oven.Init();
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.resourceProcesserHandler = &hands;
  Wait(0.5);
  Dress(player);
  for (int i = 0; i < 3; ++i) hands._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  WalkInto(oven);
  Wait(1);
  EXPECT_EQ(player.PlaceShownByArrow(), oven.Owner().FindChild("EggField"));
}

// It has no room just now, and the bin would have all of them at once.
TEST_F(ShelfTest, SendsNobodyToTheBinWithWhatAFullMachineWantsAgainInAMoment) {
  auto& oven = Add<FoodProcessor>(R"(
object Oven at 40 0
  ConsumeUIRequirements
  FoodProcessor Key=1_3 ProduceItemId=10 stackValue=1 consumeUiRequirements=self
    consumeObjectLists:
      - ItemId=14 ConsumeObjectTransforms=S1
)",
                                  1);
  oven.Init();
  ResourceProcesserHandler& other = AddCarrier();
  other._inHandItemsController->SetItemInHand(Carried("egg"), kEgg);
  oven.Receive(other, kEgg);
  auto& bin = Add<TrashBin>("object Bin\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  auto& field = Add<NaturalProducer>("object Field at 20 0\n  NaturalProducer ProduceItemId=10\n");
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.resourceProcesserHandler = &hands;
  hands.Owner().SetPosition({20, 0, 0});
  Wait(0.5);
  Dress(player);
  const auto showsBin = [&](int carried) {
    for (int i = 0; i < 3; ++i) hands._inHandItemsController->SetItemInHand(Carried("thing"), carried);
    WalkInto(field);
    Wait(1);
    player.OnExitResourceProcessor(field, kCorn);
    return player.PlaceShownByArrow() == &bin.Owner();
  };
  EXPECT_FALSE(showsBin(kEgg));
  hands._inHandItemsController->ReturnItemsToPool();
  EXPECT_TRUE(showsBin(kFlour)) << "nobody wants any";
}

TEST_F(ShelfTest, SendsWhoWaitsThereWithOtherGoodsToWhereTheyBelong) {
  Shelf& eggs = AddShelf();
  auto& corn =
      Add<Shelf>("object Corn at 20 0\n  Shelf ProduceItemId=10\n    _producedObjectParent: S1\n", 1);
  corn.Init();
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  engine::SceneObject& arrow = engine::SceneObject::Create("Arrow");
  arrow.SetActive(false);
  player.guideArrow = &arrow;
  player.resourceProcesserHandler = &hands;
  hands.Owner().SetPosition({0, 0, 0});
  Wait(0.5);
  Dress(player);
  const auto visit = [&](int carried) {
    hands._inHandItemsController->SetItemInHand(Carried("thing"), carried);
    WalkInto(eggs);
    Wait(1);
    player.OnExitResourceProcessor(eggs, kEgg);
    return arrow.IsActive();
  };
  auto& overNextPad = engine::SceneObject::Create("Pad").Add<engine::Sprite>();
  player.SetTargetGuideArrowRenderer(&overNextPad);
  player.IsShowArrow = false;
  EXPECT_FALSE(visit(kEgg));
  hands._inHandItemsController->SetItemInHand(Carried("thing"), kCorn);
  player.OnEnterResourceProcessor(eggs, kEgg);
  Wait(1);
  player.OnExitResourceProcessor(eggs, kEgg);
  EXPECT_FALSE(arrow.IsActive()) << "it rose where he stood: he wants to go on, not to unload";
  EXPECT_TRUE(visit(kCorn));
  EXPECT_NEAR(arrow.Forward().x, 1, 1e-3);
  EXPECT_FALSE(overNextPad.IsEnabled()) << "two arrows";
  hands.Owner().SetPosition({18, 0, 0});
  Wait(0.5);
  EXPECT_TRUE(arrow.IsActive()) << "he hasn't unloaded yet";
  hands._inHandItemsController->ReturnItemsToTrashBin();
  Wait(0.2);
  EXPECT_FALSE(arrow.IsActive());
  EXPECT_TRUE(overNextPad.IsEnabled());
}

// He may have run into its edge with what he brings elsewhere.
TEST_F(ShelfTest, TurnsNobodyRoundWhoPausesThereOnHisWay) {
  Shelf& eggs = AddShelf();
  auto& corn = Add<Shelf>("object Corn at 20 0\n  Shelf ProduceItemId=10 _producedObjectParent=S1\n", 1);
  corn.Init();
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController& player = *MainPlayerController::Instance();
  player.resourceProcesserHandler = &hands;
  engine::SceneObject& goal = engine::SceneObject::Create("Goal");
  goal.SetPosition({0, 0, 20});
  Wait(0.5);
  Dress(player);
  hands._inHandItemsController->SetItemInHand(Carried("corn"), kCorn);
  player.HintAt(goal);
  WalkInto(eggs);
  Wait(1);
  EXPECT_EQ(player.PlaceShownByArrow(), &goal);
}

}  // namespace
}  // namespace game
