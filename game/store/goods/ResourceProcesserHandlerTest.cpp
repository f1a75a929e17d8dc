/*
 * Lets carriers hand goods to stations that are built from short scene texts, and checks the
 * result at two moments. Right after `HandOver` the goods are booked but still fly, so the stacks
 * have changed while a shelf is still empty. After a `Wait` they have landed, and the stations,
 * the events and the scene itself are checked. The fixture supplies the pet, the stations and the
 * filled hands.
 */
#include "engine/scene/Scenes.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/quests/QuestEvents.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ItemBox.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

// Names six places, and the test passes the same number of slots to `AddStation`; the shelf below
// does so with two.
constexpr std::string_view kPlot = R"(
object Plot at 4 0 0
  NaturalProducer ProduceItemId=10
    _producedObjectParent: S1; S2; S3; S4; S5; S6
)";
constexpr std::string_view kShelf = R"(
object Shelf at -4 0 0
  Shelf ProduceItemId=10
    _producedObjectParent: S1; S2
)";

// Listens to the events of giving: `stocked` adds up the numbers that the events carry, `placed`
// counts the events themselves. Two goods must therefore bring both to 2.
struct Count : engine::Object {
  int stocked = 0;
  int placed = 0;
  void OnStocked(OnStockShelves& event) { stocked += event.StockingNum; }
  void OnPlaced() { ++placed; }
};

class HandOverTest : public StationTest {
 protected:
  // With a pet that carries two things.
  ResourceProcesserHandler& AddPlayerWithPet() {
    ResourceProcesserHandler& player = AddPlayer();
    // The handler under test isn't told of this pet; it finds it through
    // `InHandItemsController::OfPet`.
    engine::SceneObject::Create("Pet").Add<InHandItemsController>([](InHandItemsController& pet) {
      pet._type = CharacterType::Pet;
      pet.capacity = 2;
    });
    return player;
  }
  template <class Station>
  Station& AddStation(std::string_view text, int slots) {
    auto& station = Add<Station>(text, slots);
    station.Init();
    return station;
  }
  // Hands over, and says after how many frames everything was on its way.
  int HandOver(ResourceProcesserHandler& carrier, ResourceProcessor& station, int request = 0,
               int itemId = kCorn) {
    // Stays -1 until the callback comes, which also shows a second call. A result of 0 means that
    // it came at once or within the first frame, and -1 that 60 frames weren't enough.
    int frames = -1;
    int passed = 0;
    carrier.HandleResourceProcessorItem(station, request, itemId, {&carrier, [&] {
                                                                     EXPECT_EQ(frames, -1) << "called twice";
                                                                     frames = passed;
                                                                   }});
    for (; passed < 60 && frames < 0; ++passed) RunFrames();
    return frames;
  }
  // The numbers of wheat, corn and flour in this order, each followed by a space: three wheat
  // alone give "3 0 0 ".
  static std::string Carried(const InHandItemsController& stack) {
    std::string text;
    for (int id : {kWheat, kCorn, kFlour}) text += std::to_string(stack.GetItemNumById(id)) + " ";
    return text;
  }
  // Puts goods into the hands without a flight: the slot is booked as usual, then parent and
  // position are set directly.
  static void Fill(ResourceProcesserHandler& carrier, int id, int num) {
    for (int i = 0; i < num; ++i) {
      engine::SceneObject& item = engine::SceneObject::Create("item");
      const auto place = carrier._inHandItemsController->SetItemInHand(item, id);
      item.SetParent(place.Parent.Get());
      item.SetLocalPosition(place.Position);
    }
  }
};

// The plot has six places and the two carriers five slots, three and two, so both stacks end up
// full. The shelf then has room for two, which is just what the pet carries.
TEST_F(HandOverTest, ThePlayerTakesForHimselfThenForHisPetAndGivesThePetsFirst) {
  auto& player = AddPlayerWithPet();
  auto& plot = AddStation<NaturalProducer>(kPlot, 6);
  plot.FillFullProducedItem();
  RunFrames(3);
  // Only asks that the callback came within the 60 frames, not how soon.
  EXPECT_GE(HandOver(player, plot), 0);
  EXPECT_FALSE(MainPlayerController::Instance()->isWorking);
  EXPECT_TRUE(MainPlayerController::Instance()->interactWithObject);
  const InHandItemsController& own = *player._inHandItemsController;
  const InHandItemsController& pet = *InHandItemsController::OfPet();
  EXPECT_EQ(own.InHandItemNum(), 3);
  EXPECT_EQ(pet.InHandItemNum(), 2);
  EXPECT_EQ(player.GetFreeSlotNum(), 0);
  Wait(3);
  const auto& children = player.Owner().Children();
  EXPECT_EQ(children.back()->LocalPosition(), glm::vec3(0, 2, 0.5f));

  Count count;
  // Registered after the pick-up, so that only the giving is counted.
  framework::EventCenter::RegisterEvent<OnStockShelves, &Count::OnStocked>(&count);
  framework::EventCenter::RegisterEvent<OnPlaceObjectEvent, &Count::OnPlaced>(&count);
  auto& shelf = AddStation<Shelf>(kShelf, 2);
  HandOver(player, shelf);
  EXPECT_EQ(pet.InHandItemNum(), 0);
  EXPECT_EQ(own.InHandItemNum(), 3);
  EXPECT_EQ(shelf.ProducedItemNum(), 0);  // they fly
  Wait(1);
  EXPECT_EQ(shelf.ProducedItemNum(), 2);
  EXPECT_EQ(Lying(shelf), "corn corn");
  EXPECT_EQ(count.stocked, 2);
  EXPECT_EQ(count.placed, 2);

  // Set back by hand, because the hand-over only ever sets it. A shelf that takes nothing must
  // leave it false.
  MainPlayerController::Instance()->interactWithObject = false;
  HandOver(player, shelf);  // it is full
  EXPECT_EQ(own.InHandItemNum(), 3);
  EXPECT_FALSE(MainPlayerController::Instance()->interactWithObject);
}

TEST_F(HandOverTest, AMachineGetsWhatItNeedsAndGivesItsProduct) {
  auto& mill = Add<FoodProcessor>(R"(
object Mill
  FoodProcessor ProduceItemId=12 stackValue=4 consumeUiRequirements=Needs
    _producedObjectParent: S1; S2; S3; S4
    consumeObjectLists:
      - ItemId=2
        ConsumeObjectTransforms: S1; S2
  object Needs
    ConsumeUIRequirements
)",
                                  4);
  mill.Init();
  auto& worker = AddCarrier();
  Fill(worker, kWheat, 3);
  // The mill has no list for corn, so the wheat must stay in the hands although the mill could use
  // it.
  HandOver(worker, mill, 0, kCorn);
  EXPECT_EQ(Carried(*worker._inHandItemsController), "3 0 0 ");
  HandOver(worker, mill, 0, kWheat);
  // Compared with the mill's own count, so the test doesn't depend on how much wheat it accepts at
  // a time.
  EXPECT_EQ(worker.GetItemNum(), 3 - mill.GetConsumedItemNum(kWheat));
  Wait(20);
  const int made = mill.ProducedItemNum();
  // The hand-over below needs at least one product, so the test stops here without it.
  ASSERT_GT(made, 0);
  // The worker has room for more, but a request of 1 must take exactly one.
  HandOver(worker, mill, 1, kFlour);
  EXPECT_EQ(worker.GetItemNumById(kFlour), 1);
  EXPECT_EQ(mill.ProducedItemNum(), made - 1);
}

// The box is asked for two of a good that it can't make. The answer must come all the same, with
// nothing in it, or the player would stay marked as working.
TEST_F(HandOverTest, GoodsThatCannotBeMadeDoNotHoldUpThePlayer) {
  auto& player = AddPlayerWithPet();
  auto& box =
      AddStation<ItemBox>("object Box\n  ItemBox ProduceItemId=99\n    _producedObjectParent: S1\n", 1);
  EXPECT_GE(HandOver(player, box, 2, 99), 0);
  EXPECT_EQ(player.GetItemNum(), 0);
  EXPECT_FALSE(MainPlayerController::Instance()->isWorking);
  TakeLog();
}

TEST_F(HandOverTest, ThrownThingsGoBackToThePool) {
  auto& worker = AddCarrier();
  auto& box =
      AddStation<ItemBox>("object Box\n  ItemBox ProduceItemId=10\n    _producedObjectParent: S1\n", 1);
  HandOver(worker, box, 2);
  EXPECT_EQ(worker.GetItemNum(), 2);
  auto& bin = AddStation<TrashBin>("object Bin\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  // Goods count as carried from the moment they set off, so they can be thrown away before they
  // reach the hands.
  HandOver(worker, bin);  // on their way to the hands still
  EXPECT_EQ(worker.GetItemNum(), 0);
  Wait(1.5);
  EXPECT_EQ(worker.Owner().Children().size(), 1u);  // the hands
  // The goods must not stay under the bin's slot once they have landed.
  EXPECT_TRUE(bin._producedObjectParent[0]->Children().empty());
  // With empty hands there is nothing to wait for, and the callback comes at once.
  EXPECT_EQ(HandOver(worker, bin), 0);
}

TEST_F(HandOverTest, NothingIsLeftInTheAirWhenTheCarrierLeaves) {
  auto& worker = AddCarrier();
  auto& shelf = AddStation<Shelf>(kShelf, 2);
  auto& box =
      AddStation<ItemBox>("object Box\n  ItemBox ProduceItemId=10\n    _producedObjectParent: S1\n", 1);
  HandOver(worker, box, 3);
  Wait(1);
  HandOver(worker, shelf);
  // Two frames are enough for the flights to start but not to land, so `OnChangeMap` catches them
  // in the air.
  RunFrames(2);
  worker.OnChangeMap();
  // One of the three goods was not given to the shelf and still lies in the hands; it has to go
  // back separately.
  worker._inHandItemsController->ReturnItemsToPool();
  Wait(1);
  for (const engine::SceneObject* object : engine::Scenes::Active().Roots()) EXPECT_NE(object->Name, "corn");
  // A flight that was stopped doesn't call back, so the shelf never counts its good.
  EXPECT_EQ(shelf.ProducedItemNum(), 0);
  EXPECT_EQ(worker.GetItemNum(), 0);
}

}  // namespace
}  // namespace game
