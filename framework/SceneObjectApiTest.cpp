/*
 * Drives frame tasks, delays and counters through a lamp whose routine counts its own steps, so
 * the number of blinks tells how far a task came. What is expected before frames are run has
 * happened within the call itself. Taking the log empties it, so the next comparison sees what was
 * logged since.
 */
#include "framework/BvCountCallback.h"
#include "framework/FrameworkTest.h"
#include "framework/SceneObjectApi.h"

namespace framework {
namespace {

class Lamp : public engine::Component {
 public:
  static engine::FieldList<Lamp> Fields() { return {}; }
  engine::FrameTask Blink(int times) {
    for (int i = 0; i < times; ++i) {
      ++blinks;
      co_await engine::NextFrame();
    }
  }
  int blinks = 0;
};

class SceneObjectApiTest : public FrameworkTest {
 protected:
  engine::SceneObject& object = engine::SceneObject::Create("lamp");
  engine::Ref<Lamp> lamp = &object.Add<Lamp>();
};

TEST_F(SceneObjectApiTest, TasksNeedALivingActiveContext) {
  engine::TaskHandle task = SceneObjectApi::BvStartFrameTask(lamp, lamp->Blink(9));
  EXPECT_EQ(lamp->blinks, 1);
  SceneObjectApi::BvStopFrameTask(lamp, task);
  EXPECT_FALSE(task.WasSet());
  EXPECT_EQ(TakeLog(), "");

  object.SetActive(false);
  EXPECT_FALSE(SceneObjectApi::BvStartFrameTask(lamp, lamp->Blink(9), false));
  EXPECT_EQ(TakeLog(), "");
  SceneObjectApi::BvStartFrameTask(lamp, lamp->Blink(9));
  EXPECT_EQ(TakeLog(), "> BvStartFrameTask: sceneObject.activeInHierarchy=false,sceneObjectName=lamp\n");

  // Made while the lamp still exists, because after its destruction there is no object to call
  // Blink on. Starting it later shows what a missing context does.
  engine::FrameTask left = lamp->Blink(9);
  SceneObjectApi::DelayDestroy(lamp, 5);
  // The lamp's object is inactive, so it goes with this frame and the 5 seconds are not waited
  // for.
  RunFrames();
  EXPECT_FALSE(lamp);
  SceneObjectApi::BvStartFrameTask(lamp, std::move(left));
  SceneObjectApi::BvStopFrameTask(lamp, task);
  EXPECT_EQ(TakeLog(), "> BvStartFrameTask: context=null\n> #BvStopFrameTask: context=null\n");
}

TEST_F(SceneObjectApiTest, ARoutineRunsOnceAtATime) {
  std::string key = SceneObjectApi::BvStartSingletonFrameTask<&Lamp::Blink>(lamp.Get(), 2);
  Lamp& other = engine::SceneObject::Create("other").Add<Lamp>();
  // Another host, but the key is made of the host's type and the routine's name, so both lamps
  // share it and this start is refused.
  SceneObjectApi::BvStartSingletonFrameTask<&Lamp::Blink>(&other, 5);
  EXPECT_EQ(other.blinks, 0);
  EXPECT_NE(TakeLog().find("Now is running BvStartFrameTaskOnce"), std::string::npos);
  RunFrames(3);
  EXPECT_EQ(lamp->blinks, 2);
  SceneObjectApi::BvStartSingletonFrameTask<&Lamp::Blink>(&other, 5);
  EXPECT_EQ(other.blinks, 1);

  // Its host goes before it has ended: only stopping it sets the routine free.
  other.Owner().DestroyNow();
  SceneObjectApi::BvStartSingletonFrameTask<&Lamp::Blink>(lamp.Get(), 1);
  EXPECT_EQ(lamp->blinks, 2);
  // The key from the first start fits the task that `other` hosted, since both starts built the
  // same text.
  SceneObjectApi::BvStopSingletonFrameTask(lamp, key);
  SceneObjectApi::BvStartSingletonFrameTask<&Lamp::Blink>(lamp.Get(), 1);
  EXPECT_EQ(lamp->blinks, 3);
}

TEST_F(SceneObjectApiTest, DelaysCountFramesOrGameTimeOrRealTime) {
  std::string calls;
  const auto call = [&](char name) { return [&calls, name] { calls += name; }; };
  SceneObjectApi::DelayFrame(lamp, 0, call('0'));
  EXPECT_EQ(calls, "0");
  engine::Time::SetScale(0);
  // At scale 0 game time stands still: 'g' waits through all three frames, while '2' counts frames
  // and 'r' counts real time.
  SceneObjectApi::DelayCallback(lamp, 0.15f, call('g'));
  SceneObjectApi::DelayCallback(lamp, 0.25f, call('r'), true);
  SceneObjectApi::DelayFrame(lamp, 2, call('2'));
  RunFrames();
  EXPECT_EQ(calls, "0");
  RunFrames(2);
  EXPECT_EQ(calls, "02r");
  engine::Time::SetScale(1);
  RunFrames(2);
  EXPECT_EQ(calls, "02rg");
}

TEST_F(SceneObjectApiTest, CountersCallBackOnceAllAreDone) {
  Start();
  TakeLog();
  std::string calls;
  // The counters start at 1 and 2. Check(0) and Check(1) leave [0,1], and the timeout reports that
  // without ending the wait, so one more Check(1) still brings "end".
  BvCountCallback count([&] { calls += "end "; }, 0.25f, [&] { calls += "late "; }, {1, 2});
  count.Check(0);
  count.Check(1);
  count.Check(5);
  EXPECT_EQ(TakeLog(), "> BvCountCallback.Check: Error! countIndex=5,countList.Count=2\n");
  RunFrames(4);
  EXPECT_EQ(calls, "late ");
  EXPECT_EQ(TakeLog(), "> BvCountCallback: Timeout! countList=[0,1],endCallback=waiting\n");
  count.Check(1);
  count.Check();
  EXPECT_EQ(calls, "late end ");
}

}  // namespace
}  // namespace framework
