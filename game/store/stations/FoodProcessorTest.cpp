#include "engine/sound/SoundSource.h"
#include "game/store/stations/ConsumeUIRequirements.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

// Takes four seconds, at this speed two. Four fit, three of them are seen.
constexpr std::string_view kOven = R"(
object Oven
  ConsumeUIRequirements
  FoodProcessor Key=9_1 ProduceItemId=12 foodProcessorType=BreadOven stackValue=4 upgradeSpeedValue=2
    _producedObjectParent: S1; S2; S3
    consumeObjectLists:
      - ItemId=2 ConsumeObjectTransforms="Wheat1; Wheat2"
      - ItemId=14 ConsumeObjectTransforms=Eggs
    itemAreas: WheatArea; EggArea; FlourArea
    consumeUiRequirements: self
  object Wheat1
  object Wheat2
  object Eggs
  object WheatArea
    ItemArea itemId=2
  object EggArea
    ItemArea itemId=14
  object FlourArea
    ItemArea itemId=12
)";

class FoodProcessorTest : public StationTest {
 protected:
  FoodProcessor& AddOven() {
    auto& oven = Add<FoodProcessor>(kOven, 3);
    oven.Init();
    return oven;
  }
  static void Bring(FoodProcessor& oven, int itemId, int num) {
    for (int i = 0; i < num; ++i) {
      engine::SceneObject* slot = oven.ReturnFreeItemSlotPlace(itemId);
      ASSERT_TRUE(slot);
      oven.AddConsumeObject(itemId, Carried("brought"));
    }
  }
  static bool IsFilled() {
    return ProcessorsManager::Instance()->IsFoodProcessorFilled(FoodProcessorType::BreadOven);
  }
};

TEST_F(FoodProcessorTest, MakesOneOfEachOfItsInputsAsLongAsThereIsRoom) {
  FoodProcessor& oven = AddOven();
  Bring(oven, kWheat, 3);
  EXPECT_FALSE(IsFilled());
  Wait(5);
  EXPECT_EQ(oven.ProducedItemNum(), 0);
  Bring(oven, kEgg, 1);
  EXPECT_TRUE(IsFilled());
  Wait(2.1);
  EXPECT_EQ(oven.ProducedItemNum(), 1);
  EXPECT_EQ(oven.GetConsumedItemNum(kWheat), 2);
  EXPECT_FALSE(IsFilled());

  Bring(oven, kEgg, 4);
  Bring(oven, kWheat, 2);
  EXPECT_EQ(ConsumerManager::Instance().GetAvailableCount(kWheat), 0);
  EXPECT_TRUE(oven.IsFullConsumed());
  Wait(20);
  EXPECT_EQ(oven.ProducedItemNum(), 4);
  EXPECT_EQ(oven.GetConsumedItemNum(kEgg), 1);
  EXPECT_EQ(Lying(oven), "flour flour flour");
  EXPECT_EQ(Take(oven, 9), "flour flour flour flour");                  // one of them was never seen
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kFlour), 1);  // the next is being made
  Wait(2.1);
  EXPECT_EQ(Take(oven, 1), "flour");
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kFlour), 0);
}

TEST_F(FoodProcessorTest, SendsWhoeverNeedsItsProductForWhatItLacks) {
  FoodProcessor& oven = AddOven();
  auto& field = Add<ResourceProcessor>("object Field\n  ResourceProcessor ProduceItemId=2\n");
  ProducerManager::Instance().AddAvailable(field);
  EXPECT_EQ(FindWayToGoods(kFlour, {}), &field);
  Bring(oven, kWheat, 1);
  EXPECT_EQ(FindWayToGoods(kFlour, {}), nullptr);  // nobody has eggs
  Bring(oven, kEgg, 1);
  EXPECT_EQ(FindWayToGoods(kFlour, {}), &oven);
}

TEST_F(FoodProcessorTest, KeepsItsProductsWhenTheStoreIsLeftButNotItsInputs) {
  FoodProcessor& oven = AddOven();
  Bring(oven, kWheat, 2);
  Bring(oven, kEgg, 1);
  Wait(3);
  OpenAgain();
  FoodProcessor& again = AddOven();
  EXPECT_EQ(again.ProducedItemNum(), 1);
  EXPECT_EQ(again.GetConsumedItemNum(kWheat), 0);
  again.RefreshStackValue(6);
  EXPECT_EQ(again.GetAvailableConsumeItemNum(kWheat), 6);
}

TEST_F(FoodProcessorTest, AsksForWhatItHasLeastOfAndSomebodyCanBring) {
  FoodProcessor& oven = AddOven();
  EXPECT_EQ(oven.GetLeastConsumeTypeWithAvailableProducer(), -1);
  for (const int itemId : {kWheat, kEgg}) {
    auto& box = Add<ResourceProcessor>("object Box\n  ResourceProcessor\n");
    box.ProduceItemId = itemId;
    ProducerManager::Instance().AddAvailable(box);
  }
  Bring(oven, kWheat, 2);
  Bring(oven, kEgg, 1);
  EXPECT_EQ(oven.GetLeastConsumeTypeWithAvailableProducer(), kEgg);
  oven.SetIsWorkerHandling(true, kEgg);
  EXPECT_EQ(oven.GetLeastConsumeTypeWithAvailableProducer(), kWheat);
  oven.SetIsWorkerHandling(true, kWheat);
  EXPECT_EQ(oven.GetLeastConsumeTypeWithAvailableProducer(), -1);
  TakeLog();
  EXPECT_TRUE(oven.IsWorkerHandling(kCorn));
  EXPECT_NE(TakeLog().find("FoodProcessor> type not exist! type: 10"), std::string::npos);
}

TEST_F(FoodProcessorTest, IsHeardAtWorkByWhoeverIsNear) {
  Write("sounds/hum.sound", "instrument hum\n  sine Decay=2\nplay hum C4 at 0\n");
  ResourceProcesserHandler& player = AddPlayer();
  std::string text(kOven);
  text.insert(text.find("  ConsumeUI"), "  SoundSource\n  WorkSound Clip=hum Every=0.5\n");
  auto& oven = Add<FoodProcessor>(text, 3);
  oven.Init();
  const auto& source = *oven.Find<engine::SoundSource>();
  const auto work = [&] {
    Bring(oven, kWheat, 1);
    Bring(oven, kEgg, 1);
    Wait(1.2);
    return source.IsPlaying();
  };
  EXPECT_FALSE(work());
  Wait(3);
  player.Owner().SetPosition({3, 0, 0});
  Wait(1);
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_TRUE(work());
}

}  // namespace
}  // namespace game
