/*
 * Lets time pass in a small store and checks a worker's jobs through HRTaskManager and his goods
 * through the counts on shelf and hand. Three of the tests hire a worker, who starts at the
 * origin, and follow him from fetching to delivering, throwing away or being destroyed. The other
 * asks the pool of jobs directly.
 */
#include "game/store/people/HRWorkerController.h"
#include "game/store/people/WorkerTest.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

class HRWorkerControllerTest : public WorkerTest {
 protected:
  HRWorkerController& HireHR() {
    auto& worker = Hire<HRWorkerController>("HRWorkerController");
    worker.Init(glm::vec3(0));
    return worker;
  }
  // Both counts matter: a job that somebody still holds would show up as active.
  static bool IsEveryJobOpen(int count) {
    const HRTaskManager& jobs = HRTaskManager::Instance();
    return jobs.PendingCount() == count && jobs.ActiveCount() == 0;
  }
};

TEST_F(HRWorkerControllerTest, AJobIsDoneAndGoesBackToThePool) {
  auto& plot = Place<NaturalProducer>("NaturalProducer", kEgg, {10, 0, 10});
  plot.FillFullProducedItem();
  auto& shelf = Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  HRWorkerController& worker = HireHR();
  Wait(1);
  EXPECT_EQ(HRTaskManager::Instance().ActiveCount(), 1);
  Wait(60);
  EXPECT_EQ(shelf.ProducedItemNum(), 4);
  EXPECT_EQ(OnHand(worker, kEgg), 0);
  EXPECT_TRUE(IsEveryJobOpen(1));
  EXPECT_FALSE(shelf.IsWorkerHandling(kEgg));
  // Plot and shelf each lie about 14 from the origin, so less than 1 means that he has walked
  // back.
  EXPECT_LT(glm::length(worker.Owner().Position()), 1);  // he waits where he belongs
}

TEST_F(HRWorkerControllerTest, TheShelfThatLacksMostComesFirst) {
  for (const int itemId : {kCorn, kEgg}) {
    Place<NaturalProducer>("NaturalProducer", itemId, {10, 0, 10}).FillFullProducedItem();
  }
  auto& corn = Place<Shelf>("Shelf", kCorn, {-10, 0, 10});
  // Apart from goods and place the two shelves are set up alike; this call makes their needs
  // differ.
  corn.ReturnFreeItemSlotPlace();
  Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  HRTaskManager& jobs = HRTaskManager::Instance();
  const auto first = jobs.TryAssignHighestPriorityTask();
  ASSERT_TRUE(first);
  EXPECT_EQ(first->TaskId, "stall_1_4_14");
  // Nobody holds it, so it can be had again.
  EXPECT_EQ(jobs.TryAssignHighestPriorityTask(), first);
  jobs.ReturnTaskToList(first);
  // Giving a job back twice must not list it twice: two shelves still mean two open jobs.
  jobs.ReturnTaskToList(first);
  EXPECT_TRUE(IsEveryJobOpen(2));
}

// Somebody else has filled the shelf meanwhile.
TEST_F(HRWorkerControllerTest, WhatNobodyNeedsIsThrownAway) {
  Place<NaturalProducer>("NaturalProducer", kEgg, {10, 0, 10}).FillFullProducedItem();
  auto& shelf = Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  HRWorkerController& worker = HireHR();
  const auto carries = [&] { return OnHand(worker, kEgg) == 3; };
  const auto isRid = [&] { return OnHand(worker, kEgg) == 0; };

  WaitUntil(carries);
  shelf.FillFullProducedItem();
  WaitUntil(isRid);  // without a bin it is just gone
  EXPECT_TRUE(isRid());
  Wait(1);
  EXPECT_TRUE(IsEveryJobOpen(1));

  Add<TrashBin>("object Bin\n  TrashBin\n    _producedObjectParent: S1\n", 1)
      .Owner()
      .SetPosition({10, 0, -10});
  // The shelf needs room again, or there would be nothing for him to fetch.
  Take(shelf, 4);
  WaitUntil(carries);
  shelf.FillFullProducedItem();
  WaitUntil(isRid);
  // Plot and shelf are each 20 away from the bin, so 1.5 shows that he went there.
  EXPECT_LT(glm::distance(worker.Owner().Position(), glm::vec3(10, 0, -10)), 1.5f);
}

TEST_F(HRWorkerControllerTest, TheJobOfSomebodyWhoGoesIsOpenAgain) {
  Place<NaturalProducer>("NaturalProducer", kEgg, {10, 0, 10}).FillFullProducedItem();
  auto& shelf = Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  HRWorkerController& worker = HireHR();
  // The claim has to exist first, or finding it gone below would prove nothing.
  WaitUntil([&] { return shelf.IsWorkerHandling(kEgg); });
  EXPECT_TRUE(shelf.IsWorkerHandling(kEgg));
  worker.Owner().DestroyNow();
  // No time passes in between, so the destruction itself must give up claim and job.
  EXPECT_FALSE(shelf.IsWorkerHandling(kEgg));
  EXPECT_TRUE(IsEveryJobOpen(1));
}

}  // namespace
}  // namespace game
