#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/stage/SceneFrameTask.h"
#include "game/stage/StageEvents.h"

namespace game {
namespace {

using SceneFrameTaskTest = framework::FrameworkTest;

engine::FrameTask Count(int* frames) {
  while (true) {
    ++*frames;
    co_await engine::NextFrame();
  }
}

TEST_F(SceneFrameTaskTest, TasksGoOnUntilTheyAreStoppedOrTheStoreIsLeft) {
  Start();
  int first = 0, second = 0;
  engine::TaskHandle stopped = SceneFrameTask::StartFrameTask(Count(&first));
  SceneFrameTask::StartFrameTask(Count(&second));
  RunFrames(3);
  SceneFrameTask::StopFrameTask(stopped);
  RunFrames(3);
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  RunFrames(3);
  EXPECT_EQ(first, 4);
  EXPECT_EQ(second, 7);
}

}  // namespace
}  // namespace game
