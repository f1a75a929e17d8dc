/*
 * Tests two things: how the base classes for single instances find, replace and forget their
 * objects, and how StoreManager starts its managers. For the second, small managers and waiting
 * callbacks write into one shared text, so that a single comparison shows both who was called and
 * in which order.
 */
#include "engine/scene/Scenes.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/stage/MonoInstance.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/StoreManager.h"

namespace game {
namespace {

using engine::SceneObject;
using framework::EventCenter;

class Gate : public ManagerBase<Gate> {};
class Lamp : public MonoInstance<Lamp> {};
class Throne : public MonoSingleton<Throne> {};
class Ghost : public MonoSingletonPersistent<Ghost> {};

class InstancesTest : public testing::Test {
 protected:
  // Ends the frame after each test, so that the next one doesn't meet its objects.
  ~InstancesTest() override { engine::Frame::End(); }
  template <class T>
  static engine::Ref<T> Make() {
    return &SceneObject::Create("thing").Add<T>();
  }
  static void LeaveScene() {
    // The next scene is added first, so that there is one left when the active one is unloaded.
    engine::Scenes::Add("next");
    engine::Scenes::Unload(engine::Scenes::Active());
    engine::Frame::Run(0.1);
  }
};

// For these two kinds the newest object is the instance. When a Gate goes, the instance is
// forgotten even if it was the older one that went, and the second isn't found any more.
TEST_F(InstancesTest, AreFoundByTheirClassUntilTheyGo) {
  EXPECT_EQ(Gate::Instance(), nullptr);
  const auto first = Make<Gate>();
  const auto second = Make<Gate>();
  EXPECT_EQ(Gate::Instance(), second.Get());
  first->Owner().DestroyNow();
  EXPECT_EQ(Gate::Instance(), nullptr);

  Make<Lamp>();
  const auto lamp = Make<Lamp>();
  EXPECT_EQ(Lamp::Instance(), lamp.Get());
  lamp->Owner().DestroyNow();
  EXPECT_EQ(Lamp::Instance(), nullptr);
}

// A second Throne is gone after a frame, while a second Ghost stays but never becomes the
// instance. Leaving the scene ends the Throne; both Ghosts outlive it.
TEST_F(InstancesTest, TheFirstOfASingleKindStays) {
  const auto king = Make<Throne>();
  const auto pretender = Make<Throne>();
  const auto ghost = Make<Ghost>();
  const auto other = Make<Ghost>();
  engine::Frame::Run(0.1);
  EXPECT_EQ(Throne::Instance(), king.Get());
  EXPECT_FALSE(pretender);
  LeaveScene();
  EXPECT_EQ(Throne::Instance(), nullptr);
  EXPECT_EQ(Ghost::Instance(), ghost.Get());
  EXPECT_TRUE(other);
}

// Shared by all managers and callbacks of a test; Tell hands it out and empties it.
std::string story;

// Reports in the frame in which it is told to.
class Department : public AManagerBase {
 public:
  bool IsSlow = false;

  void Init() override {
    story += Owner().Name;
    // A slow one leaves its report to the test, which posts the event itself.
    if (!IsSlow) EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
  }
};

class StoreManagerTest : public framework::FrameworkTest {
 protected:
  StoreManagerTest() {
    Start();
    // The text outlives a test, so what an earlier one left must go.
    story.clear();
    store = &SceneObject::Create("store").Add<StoreManager>();
  }
  Department& Open(const std::string& name, bool isSlow = false) {
    Department& department =
        SceneObject::Create(name).Add<Department>([=](Department& made) { made.IsSlow = isSlow; });
    store->managers.push_back(&department);
    return department;
  }
  // Writes a plus if the store already counts as ready at the time of the call, a minus if not.
  void WaitAs(const std::string& name) {
    store->WaitUntilInitialized(
        {store.Get(), [=, this] { story += name + (store->IsInit() ? "+ " : "- "); }});
  }
  static std::string Tell() { return std::exchange(story, {}); }

  engine::Ref<StoreManager> store;
};

TEST_F(StoreManagerTest, StartsOneManagerAFrameAndIsReadyWhenAllHaveReported) {
  Open("a");
  Open("b", true);
  // Destroyed but still listed, so it is the gap at index 2 that the log must name.
  Open("c").Owner().DestroyNow();
  WaitAs("first");
  WaitAs("second");
  store->Init();
  Open("d");  // while the others start
  EXPECT_EQ(Tell(), "a");
  RunFrames();
  EXPECT_EQ(Tell(), "b");
  // The gap is skipped and "d" starts, though it joined the list only after Init. Now two have
  // reported, "a" and "d", of three that live.
  RunFrames(3);
  EXPECT_EQ(Tell(), "d");
  EXPECT_NE(TakeLog().find("Managers> null manager! index: 2"), std::string::npos);

  // The third report, in place of "b", completes the count.
  EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
  EXPECT_EQ(Tell(), "first- second- ");
  WaitAs("late");
  EXPECT_EQ(Tell(), "late+ ");
  // One report too many must not call anybody a second time.
  EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
  EXPECT_EQ(Tell(), "");
  // The two seconds of settling are expected to end with the 20th or 21st frame.
  RunFrames(19);
  EXPECT_FALSE(store->IsAnimationStart());
  RunFrames(2);
  EXPECT_TRUE(store->IsAnimationStart());
}

// The report of "a" makes the store ready within Init, as it is the only manager then. The event
// comes before the next frame, so "b" is never started and the store never settles.
TEST_F(StoreManagerTest, LeavingForTheOverworldStopsTheStart) {
  Open("a");
  store->Init();
  EXPECT_TRUE(store->IsInit());
  Open("b");
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  RunFrames(30);
  EXPECT_EQ(Tell(), "a");
  EXPECT_FALSE(store->IsAnimationStart());
}

}  // namespace
}  // namespace game
