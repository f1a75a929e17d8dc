/*
 * Sends one hired worker through a whole delivery of eggs, from a full producer to a shelf, and
 * checks that the job goes from pending to active and back.
 */
#include "game/store/FoodProcessor.h"
#include "game/store/HRWorkerController.h"
#include "game/store/NaturalProducer.h"
#include "game/store/Shelf.h"
#include "game/store/TrashBin.h"
#include "game/store/WorkerTest.h"

namespace game {
namespace {

class HRWorkerControllerTest : public WorkerTest {
 protected:
  HRWorkerController& HireHR(const glm::vec3& place = glm::vec3(0)) {
    auto& worker = Hire<HRWorkerController>("HRWorkerController", place);
    worker.Init(place);
    return worker;
  }
};

TEST_F(HRWorkerControllerTest, AJobIsDoneAndGoesBackToThePool) {
  auto& plot = Place<NaturalProducer>("NaturalProducer", kEgg, {10, 0, 10});
  plot.FillFullProducedItem();
  // Producer and shelf lie about 14 from the origin on opposite sides, so the last check can't
  // pass while he still stands at either.
  auto& shelf = Place<Shelf>("Shelf", kEgg, {-10, 0, -10});
  HRWorkerController& worker = HireHR();
  HRTaskManager& jobs = HRTaskManager::Instance();
  EXPECT_EQ(jobs.PendingCount(), 1);
  Wait(1);
  EXPECT_EQ(jobs.ActiveCount(), 1);
  Wait(60);
  EXPECT_EQ(shelf.ProducedItemNum(), 4);
  EXPECT_EQ(OnHand(worker, kEgg), 0);
  EXPECT_EQ(jobs.ActiveCount(), 0);
  // A finished job is not used up but waits again, so the count is 1 as at the start.
  EXPECT_EQ(jobs.PendingCount(), 1);
  EXPECT_FALSE(shelf.IsWorkerHandling(kEgg));
  // HireHR puts him at the origin unless told otherwise, so this shows that he came back.
  EXPECT_LT(glm::length(worker.Owner().Position()), 1);
}

}  // namespace
}  // namespace game
