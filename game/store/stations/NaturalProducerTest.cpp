#include "engine/walk/Body.h"
#include "game/popups/PopupEvents.h"
#include "game/store/stations/ItemBox.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/NaturalProducerWithUniqueItems.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

// Corn takes two seconds.
constexpr std::string_view kPlot = R"(
object Plot
  NaturalProducer Key=1_3 ProduceItemId=10 UnlockItemId=10
    _producedObjectParent: S1; S2; S3; S4
)";

using NaturalProducerTest = StationTest;

TEST_F(NaturalProducerTest, GrowsUntilItsSlotsAreFullAndGoesOnWhenSomethingIsTaken) {
  auto& plot = Add<NaturalProducer>(kPlot, 4);
  plot.Init();
  const auto& toPick = ProducerManager::Instance().GetAvailableList(kCorn);
  Wait(2.2);
  EXPECT_EQ(plot.PredictItemNum(), 1);
  EXPECT_EQ(plot.ProducedItemNum(), 0);  // it comes up, but is not ripe
  EXPECT_TRUE(toPick.empty());
  Wait(0.5);
  EXPECT_EQ(plot.ProducedItemNum(), 1);
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kCorn), 1);
  Wait(6);
  EXPECT_EQ(Lying(plot), "sprout sprout sprout sprout");
  EXPECT_TRUE(plot.IsFullProduced());

  EXPECT_EQ(Take(plot, 3), "corn corn corn");
  EXPECT_EQ(Lying(plot), "sprout - - -");
  EXPECT_EQ(Take(plot, 3), "corn");
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kCorn), 0);
  Wait(2.7);
  EXPECT_EQ(plot.ProducedItemNum(), 1);
}

TEST_F(NaturalProducerTest, WhatGrewWhenTheStoreWasLeftIsRipeTheNextTime) {
  {
    auto& plot = Add<NaturalProducer>(kPlot, 4);
    plot.Init();
    Wait(6.2);
    EXPECT_EQ(plot.ProducedItemNum(), 2);
  }
  OpenAgain();
  auto& plot = Add<NaturalProducer>(kPlot, 4);
  plot.Init();
  EXPECT_EQ(plot.ProducedItemNum(), 3);
  // Taken before their models have come, which then find nobody who wants them.
  EXPECT_EQ(Take(plot, 2), "corn corn");
  EXPECT_EQ(Lying(plot), "sprout - - -");

  auto& smaller = Add<NaturalProducer>(R"(
object Smaller
  NaturalProducer Key=1_3 ProduceItemId=10
    _producedObjectParent: S1
)",
                                       1);
  Wait(4);
  smaller.Init();
  EXPECT_EQ(smaller.ProducedItemNum(), 1);
}

TEST_F(NaturalProducerTest, PlantsOfTheirOwnAreShownInOrderAlsoWhenOneIsTakenWhileAnotherRipens) {
  auto& tree = Add<NaturalProducerWithUniqueItems>(R"(
object Tree
  NaturalProducerWithUniqueItems ProduceItemId=10
    _producedObjectParent: S1; S2; S3
    uniqueProducedObjects: A; B; C
  object A
  object B
  object C
)",
                                                   3);
  const auto shown = [&] {
    std::string names;
    for (const auto& object : tree.uniqueProducedObjects) names += object->IsActive() ? object->Name : "-";
    return names;
  };
  tree.Init();
  EXPECT_EQ(shown(), "---");
  Wait(6.2);
  EXPECT_EQ(shown(), "ABC");
  EXPECT_EQ(tree.ProducedItemNum(), 2);
  EXPECT_EQ(Take(tree, 2), "corn corn");
  EXPECT_EQ(shown(), "A--");
  Wait(0.5);
  EXPECT_EQ(tree.ProducedItemNum(), 1);
}

TEST_F(NaturalProducerTest, ABoxNeverGetsEmpty) {
  auto& box = Add<ItemBox>("object Box\n  ItemBox ProduceItemId=14 UnlockItemId=14\n");
  box.Init();
  EXPECT_EQ(Take(box, 4), "egg egg egg egg");
  EXPECT_EQ(Take(box, 2), "egg egg");
  EXPECT_EQ(ProducerManager::Instance().GetAvailableCount(kEgg), 1);
}

TEST_F(NaturalProducerTest, TheMenuIsFreeAgainWhenTheStoreIsLeftFromABox) {
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController::Instance()->resourceProcesserHandler = &hands;
  auto& player = hands.Owner().Add<engine::Body>();
  auto& box = Add<ItemBox>("object Box\n  ItemBox ProduceItemId=14\n");
  box.Init();
  int locks = 0;
  framework::EventCenter::RegisterEvent<LockMainMenuEvent>(
      {&player, [&](LockMainMenuEvent& event) { locks += event.IsLock ? 1 : -1; }});
  box.OnAreaEntered(player);
  EXPECT_EQ(locks, 1);
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  box.Owner().Destroy();
  RunFrames();
  EXPECT_EQ(locks, 0);
}

}  // namespace
}  // namespace game
