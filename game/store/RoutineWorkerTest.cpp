/*
 * Runs a shelver between two full producers and two shelves, and checks which shelf he serves
 * first and that both end up full.
 */
#include "game/store/FoodProcessor.h"
#include "game/store/NaturalProducer.h"
#include "game/store/ProcessorHandler.h"
#include "game/store/Shelf.h"
#include "game/store/Shelver.h"
#include "game/store/TrashBin.h"
#include "game/store/WorkerTest.h"

namespace game {
namespace {

using RoutineWorkerTest = WorkerTest;

TEST_F(RoutineWorkerTest, AShelverStocksTheEmptiestShelfFirst) {
  Place<NaturalProducer>("NaturalProducer", kCorn, {10, 0, 10}).FillFullProducedItem();
  Place<NaturalProducer>("NaturalProducer", kEgg, {-10, 0, 10}).FillFullProducedItem();
  Shelf& corn = Place<Shelf>("Shelf", kCorn, {10, 0, -10});
  Shelf& eggs = Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  // The slot is reserved before the item is added, so corn starts with one piece and eggs with
  // none, which makes eggs the emptier shelf.
  corn.ReturnFreeItemSlotPlace();
  corn.AddConsumeObject(Carried("corn"));
  auto& shelver = Hire<Shelver>("Shelver isLiveEvent=true targetProduceTypes=\"10; 14\"");
  shelver.Init({0, 0, 0});
  while (corn.ProducedItemNum() == 1 && eggs.ProducedItemNum() == 0) RunFrames();
  // Counts eggs on the shelf and in his hands together, because the loop ends in the middle of
  // unloading.
  EXPECT_EQ(eggs.ProducedItemNum() + OnHand(shelver, kEgg), 3);
  Wait(60);
  EXPECT_EQ(corn.ProducedItemNum(), 4);
  EXPECT_EQ(eggs.ProducedItemNum(), 4);
  EXPECT_EQ(shelver.Find<InHandItemsController>()->InHandItemNum(), 0);
}

}  // namespace
}  // namespace game
