
/*
 * Checks how the pools for customers, goods, arrows and workers hand out, take back and destroy
 * their objects. The fixture writes small templates to the data folder, builds a store from them
 * and gives the tests one place to receive what they fetch. Fetching takes some frames, so the
 * tests run frames before they look at a result.
 */
#include "engine/base/Files.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/stage/StageEvents.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/people/CustomerController.h"
#include "game/store/people/CustomerPool.h"
#include "game/store/people/HRWorkerController.h"
#include "game/store/people/WorkerPool.h"

namespace game {
namespace {

using engine::SceneObject;
using framework::EventCenter;

// Each row is a file name and its content. The asset ties good 10 to two models, corn and
// corn-plant, which lets a test tell the plain form from the growing one by name.
constexpr const char* kFiles[][2] = {
    {"templates/guest.template", "object guest\n  Agent\n  CustomerController\n"},
    {"templates/corn.template", "object corn\n"},
    {"templates/corn-plant.template", "object corn-plant\n"},
    {"templates/arrow.template", "object arrow\n"},
    {"templates/worker.template",
     "object worker\n  Agent\n  HRWorkerController _inHandItemsController=self\n  InHandItemsController\n"},
    {"assets/Resource_10.asset", "ResourceItem\n  id: 10\n  modelRef: corn\n  naturalModelRef: corn-plant\n"},
};
// Only one customer type and one worker appearance are listed, so that tests can also ask for
// kinds that have no entry of their own.
constexpr const char* kStore = R"(
object Pools
  object Customers
    CustomerPool
      customerRefs:
        - CustomerType=CustomerVariant2 ObjectRef=guest
  object Goods
    ResourceItemManager
    ResourceObjectPool
  object Things
    NormalObjectPool guideArrowRef=arrow
  object Workers
    WorkerPool
      hrWorkerRefs:
        - AppearanceType=A ObjectRef=worker
)";

// A store with its pools, whose goods, guests and workers are what the files above say.
class StorePoolsTest : public framework::FrameworkTest {
 protected:
  StorePoolsTest() {
    // The folder is switched and the files are written before Start and the copy of the store, so
    // that the pools find these templates.
    engine::Content::SetFolder(engine::Folders::Data());
    for (const auto& [name, text] : kFiles) {
      engine::Files::Write(engine::Files::Join(engine::Folders::Data(), name), text);
    }
    Start();
    engine::Blueprint::Parse(kStore, "store")->Copy();
    place = &SceneObject::Create("place");
    RunFrames();
  }
  ~StorePoolsTest() override { engine::Content::SetFolder(built); }

  SceneObject* FetchGoods(bool isNatural) {
    SceneObject* found = nullptr;
    // The callback writes to a local variable, so the model has to arrive within the three frames
    // below, before this method returns.
    ResourceObjectPool::Instance()->FetchObjectFromPool(
        10, *place, {place, [&found](SceneObject& model) { found = &model; }}, {}, {}, {}, isNatural);
    RunFrames(3);
    return found;
  }
  SceneObject* FetchArrow() {
    SceneObject* found = nullptr;
    NormalObjectPool::Instance()->FetchGuideArrowFromPool(
        *place, {place, [&found](SceneObject& arrow) { found = &arrow; }});
    RunFrames(3);
    return found;
  }
  // Counts ten frames to a second, so Wait(31) runs 310 frames.
  void Wait(int seconds) { RunFrames(seconds * 10); }

  // Initialised before the constructor's body runs, so it still holds the folder from before
  // SetFolder. The destructor puts that one back for later tests.
  const std::filesystem::path built = engine::Content::Folder();
  SceneObject* place;
};

TEST_F(StorePoolsTest, CustomersBeginTheirVisitWhereTheyAreSentTo) {
  CustomerPool& pool = *CustomerPool::Instance();
  // This type has no entry in the store above, so the single child counted below is the guest of
  // the second call.
  pool.FetchCustomerFromPool(CustomerType::DrivingCustomer1, *place, true);  // nobody comes by car
  pool.FetchCustomerFromPool(CustomerType::CustomerVariant2, *place, true);
  RunFrames(3);
  ASSERT_EQ(place->Children().size(), 1u);
  auto& guest = *place->FindBelow<CustomerController>();
  EXPECT_TRUE(guest.IsInRestaurant);
  // A returned customer isn't destroyed: he goes back below the pool's object and is switched off.
  pool.ReturnCustomerToPool(CustomerType::CustomerVariant2, guest);
  EXPECT_EQ(guest.Owner().Parent(), &pool.Owner());
  EXPECT_FALSE(guest.Owner().IsActive());
}

TEST_F(StorePoolsTest, GoodsThatGrowArePooledApartAndIdleOnesGoAfterHalfAMinute) {
  const engine::Ref plain = FetchGoods(false);
  const engine::Ref growing = FetchGoods(true);
  EXPECT_EQ(plain->Name + " " + growing->Name, "corn corn-plant");
  ResourceObjectPool& pool = *ResourceObjectPool::Instance();
  pool.ReturnObjectToPool(10, *plain);
  pool.ReturnObjectToPool(10, *growing, true);
  // The plain corn was returned too, yet the growing one comes back, so the two kinds are kept
  // apart. Being fetched again also keeps it from ageing in the pool during the wait below.
  EXPECT_EQ(FetchGoods(true), growing.Get());
  Wait(31);
  EXPECT_FALSE(plain);
  EXPECT_TRUE(growing);

  bool isRefused = false;
  // Good 11 has no asset. The refusal comes within the call itself, as no frame runs before the
  // check.
  pool.FetchObjectFromPool(11, *place, {place, [](SceneObject&) {}, [&] { isRefused = true; }});
  EXPECT_TRUE(isRefused);
  EXPECT_NE(TakeLog().find("ResourcePool> no ref! id: 11 isNatural: False"), std::string::npos);
}

TEST_F(StorePoolsTest, TheOverworldEmptiesThePoolsOnceItIsThere) {
  const engine::Ref goods = FetchGoods(false);
  const engine::Ref arrow = FetchArrow();
  // This arrow stays out of the pool, to show that emptying destroys only what has been returned.
  const engine::Ref other = FetchArrow();
  ResourceObjectPool::Instance()->ReturnObjectToPool(10, *goods);
  NormalObjectPool::Instance()->ReturnGuideArrowToPool(*arrow);
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  // Ninety seconds is well past the half minute after which idle goods otherwise go. Entering
  // alone removes nothing; the loaded event below does.
  Wait(90);
  EXPECT_TRUE(goods && arrow);
  EventCenter::PostEvent<OnOverworldLoadedEvent>();
  RunFrames();
  EXPECT_FALSE(goods || arrow);
  EXPECT_TRUE(other);

  EventCenter::PostEvent<OnLeaveOverWorldEvent>();
  // Once the overworld is left, ageing works again: the arrow returned here is gone after 61
  // seconds.
  NormalObjectPool::Instance()->ReturnGuideArrowToPool(*other);
  Wait(61);
  EXPECT_FALSE(other);
}

TEST_F(StorePoolsTest, HiredWorkersComeUnlessTheStoreIsLeftMeanwhile) {
  WorkerPool& pool = *WorkerPool::Instance();
  // Only appearance A is listed, so a worker of type C falls back to its template.
  EXPECT_EQ(pool.GetHRWorkerRef(HRWorkerType::C).Key, "worker");
  const auto spawn = [&] {
    auto data = std::make_shared<HRWorkerData>();
    // Marks the row as spawning before the pool gets it; the mark has to be gone once the worker
    // stands in the game.
    data->BeginSpawn();
    pool.SpawnHRWorker(data, {1, 0, 2}, {});
    return data;
  };
  const auto hired = spawn();
  RunFrames(3);
  ASSERT_TRUE(hired->WorkerInGame());
  EXPECT_FALSE(hired->IsSpawning());
  EXPECT_EQ(hired->WorkerInGame()->Owner().Position(), glm::vec3(1, 0, 2));
  // His own map is named first and he stays. Naming another map then removes him.
  pool.DestroyHRWorkersNotOnMap(hired->Map());
  RunFrames();
  EXPECT_TRUE(hired->WorkerInGame());
  pool.DestroyHRWorkersNotOnMap(MapName::Map2_Bakery);
  RunFrames();
  EXPECT_FALSE(hired->WorkerInGame());

  const auto late = spawn();
  // Withdrawn before any frame has run, so the worker still on his way must not turn up below the
  // pool.
  late->RemoveMapWorker();  // what leaving the store does to every row
  RunFrames(3);
  EXPECT_TRUE(pool.Owner().Children().empty());
}

}  // namespace
}  // namespace game
