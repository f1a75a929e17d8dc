/*
 * Tests hiring from the outside: a small table and a worker template are written, a store and an
 * office are put up, and the manager is asked to hire and upgrade. The results are read from the
 * worker in the scene, found by his name, and from the manager's own answers.
 */
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/StageEvents.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/HRWorkerController.h"
#include "game/store/people/WorkerTest.h"

namespace game {
namespace {

class HRSystemManagerTest : public WorkerTest {
 protected:
  HRSystemManagerTest() {
    // Two workers of store 1, known by the IDs 1_1000 and 1_1001.
    Write("tables/HRWorkerConfig.csv",
          "pk_key,Store,Key,UpgradePrice,RequireNode\n1,1,1000,\"40,70\",-\n2,1,1001,40,-\n");
    Write("templates/worker.template", R"(
object Worker
  Agent
  ResourceItemTransformer
  ResourceProcesserHandler _inHandItemsController=self _resourceItemTransformer=self
  InHandItemsController _type=Worker startTransform=self
  HRWorkerController
)");
    // Comes after the writing, so that what is opened finds both files.
    OpenAgain();
    AddOffice();
  }
  void AddOffice() {
    // The pool is put up before the office, since nobody can be spawned without it.
    Add<engine::Component>(R"(
object Store
  Ground Width=40 Depth=40
  WorkerPool
    hrWorkerRefs:
      - AppearanceType=A ObjectRef=worker
)");
    Add<engine::Component>(R"(
object Office
  HRRoomControl spawnPoint=Door awaitPoints=Place
  object Door at 5 0 0
  object Place at -5 0 0
)");
    Wait(1);
  }
  // Null when he isn't in the scene, which the test below uses to show that somebody was not
  // hired.
  static HRWorkerController* FindWorker(const std::string& id) {
    engine::SceneObject* worker = engine::SceneObject::FindByName("Worker_" + id);
    return worker ? worker->Find<HRWorkerController>() : nullptr;
  }
};

TEST_F(HRSystemManagerTest, WhoIsHiredStaysWithTheStoreAndGetsBetter) {
  HRSystemManager& office = HRSystemManager::Instance();
  EXPECT_EQ(office.GetNextLockedWorkerID(), "1_1000");
  int arrived = 0;
  const engine::Callback<> count(&office, [&] { ++arrived; });
  office.UnlockWorker("1_1000", count);
  // He is hired already, and the next ID is in no row. Neither call may run the callback, so one
  // arrival is counted.
  office.UnlockWorker("1_1000", count);
  office.UnlockWorker("2_1000", count);
  Wait(8);  // first he says who he is
  EXPECT_EQ(arrived, 1);
  EXPECT_EQ(office.GetNextLockedWorkerID(), "1_1001");
  HRWorkerController* worker = FindWorker("1_1000");
  ASSERT_TRUE(worker);
  // He came in at x 5 and waits at x -5, so being beyond -4 shows that he has walked there.
  EXPECT_LT(worker->Owner().Position().x, -4);
  EXPECT_EQ(worker->inHandItemsController().ReturnHandCapacity(), 3);
  office.UpgradeWorker("1_1000");
  EXPECT_EQ(worker->inHandItemsController().ReturnHandCapacity(), 4);

  // A fresh opening has to bring him back from the save with his level, and leave out the one who
  // was never hired.
  OpenAgain();
  AddOffice();
  worker = FindWorker("1_1000");
  ASSERT_TRUE(worker);
  EXPECT_EQ(worker->inHandItemsController().ReturnHandCapacity(), 4);
  EXPECT_FALSE(FindWorker("1_1001"));
}

TEST_F(HRSystemManagerTest, EachStoreSaysAnewWhetherItHasAnOffice) {
  HRSystemManager& office = HRSystemManager::Instance();
  EXPECT_TRUE(office.IsCurrStoreEnableHRSystem());
  // Setting the map alone leaves the flag as it is; the event makes the manager look again.
  PlayerPrefsProperties::CurrentMap.Set(MapName::Map4_Cafe);
  framework::EventCenter::PostEvent(
      OnChangePlaceEvent{.From = LoadSceneType::Overworld, .To = LoadSceneType::CurrentMap});
  EXPECT_FALSE(office.IsCurrStoreEnableHRSystem());
}

}  // namespace
}  // namespace game
