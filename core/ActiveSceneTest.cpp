/*
 * Checks ActiveScene, its task runners and TInvoke by what they write: tasks and listeners add
 * words to one shared string, and a test compares it after a known number of frames. Tell hands
 * over the text and empties it, so each check sees only what came since the last one. The expected
 * words depend on exact frame counts, above all on the runner being there only from a scene's
 * second frame.
 */
#include "core/ActiveScene.h"
#include "core/FrameTaskRunner.h"
#include "core/SceneFixture.h"
#include "core/TInvoke.h"
#include "core/WaitForFrames.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"

namespace core {
namespace {

std::string story;

class ActiveSceneTest : public SceneFixture {
 protected:
  // The string outlives a test, so words left over from the last one are dropped.
  ActiveSceneTest() { story.clear(); }
  static std::string Tell() { return std::exchange(story, {}); }
  void EnterAndStart(const std::string& scene) {
    Enter(scene);
    // In the first frame the host starts, in the second it sets up its runner; from then on a task
    // begins as soon as it is asked for.
    Run(2);
  }
};

// Never ends by itself. The word is taken by value, because the task lives on after the caller's
// string is gone.
engine::FrameTask Say(std::string word) {
  for (;;) {
    story += word;
    co_await engine::NextFrame();
  }
}

engine::FrameTask SayOnce(std::string word) {
  story += word;
  co_return;
}

// Waits a frame first, so that the exception comes while the runner steps the task and not when it
// is started.
engine::FrameTask Fail() {
  co_await engine::NextFrame();
  throw std::runtime_error("broken");
}

TEST_F(ActiveSceneTest, TasksFromBeforeTheFirstSceneRunInItAndStopWithIt) {
  const std::string key = ActiveScene::FrameTasks().RunKeyed(Say("a"));
  ActiveScene::FrameTasks().Run(Say("b"), "b");
  ActiveScene::FrameTasks().Run(Say("never"), "c");
  EXPECT_EQ(key.size(), 32u);
  EXPECT_TRUE(ActiveScene::FrameTasks().IsRunning(key));
  // Halted while it still waits in the buffer, so its word is never said.
  EXPECT_TRUE(ActiveScene::FrameTasks().Halt("c"));
  EXPECT_FALSE(ActiveScene::IsPlaying());
  Enter("Town");
  EXPECT_TRUE(ActiveScene::IsPlaying());
  Run();
  EXPECT_EQ(Tell(), "");
  // The first frame told nothing. The second starts both tasks and the third steps them, hence
  // "ab" twice.
  Run(2);
  EXPECT_EQ(Tell(), "abab");

  Enter("Farm");
  // The old tasks have one last turn during the change; after it their keys are unknown.
  EXPECT_EQ(Tell(), "ab");
  EXPECT_FALSE(ActiveScene::FrameTasks().IsRunning(key));
  ActiveScene::FrameTasks().Run(SayOnce("c"));
  Run();
  EXPECT_EQ(Tell(), "");
  Run();
  EXPECT_EQ(Tell(), "c");
}

TEST_F(ActiveSceneTest, GoesWithTheActiveSceneToAnother) {
  EnterAndStart("Town");
  engine::Scene& town = engine::Scenes::Active();
  ActiveScene::FrameTasks().Run(Say("a"));
  // Takes the host and its runner to the cellar before the town goes, so the task outlives the
  // scene it began in.
  engine::Scenes::SetActive(engine::Scenes::Add("Cellar"));
  engine::Scenes::Unload(town);
  Run(2);
  // Drops what was said during the change; only the one frame after it counts.
  Tell();
  Run();
  EXPECT_EQ(Tell(), "a");
}

TEST_F(ActiveSceneTest, TasksWaitWhileItIsSwitchedOff) {
  EnterAndStart("Town");
  engine::SceneObject& host = *engine::SceneObject::FindByName("[ActiveScene]");
  ActiveScene::FrameTasks().Run(Say("a"));
  host.SetActive(false);
  ActiveScene::FrameTasks().Run(Say("b"));
  Run();
  // Said when the task started, before the switch. The second task waits in the buffer, and the
  // first doesn't come back with the host.
  EXPECT_EQ(Tell(), "a");
  host.SetActive(true);
  EXPECT_EQ(Tell(), "b");

  Enter("Farm");
  ActiveScene::FrameTasks().Run(Say("c"));
  Run();
  engine::SceneObject& next = *engine::SceneObject::FindByName("[ActiveScene]");
  // Switched off after a single frame, before the host's own task has set up the runner. Switching
  // it on again does that at once.
  next.SetActive(false);
  Tell();
  next.SetActive(true);
  EXPECT_EQ(Tell(), "c");
}

TEST_F(ActiveSceneTest, TasksAreKnownByTheirKeys) {
  EnterAndStart("Town");
  IFrameTaskRunner& tasks = ActiveScene::FrameTasks();
  auto object = std::make_unique<engine::Object>();
  // With an object as its key, a task lasts no longer than the object.
  tasks.Run(Say("a"), object.get());
  tasks.Run(Say("b"), "b");
  // Two tasks may share a key; one Halt ends both.
  tasks.Run(Say("c"), "b");
  Run();
  // Each speaks once when it is started and once in the frame.
  EXPECT_EQ(Tell(), "abcabc");

  // Made while the object lives and used after its end: the key then counts as not running and
  // starts nothing.
  const TaskKey key = object.get();
  EXPECT_TRUE(tasks.IsRunning(key));
  object.reset();
  EXPECT_FALSE(tasks.IsRunning(key));
  EXPECT_FALSE(tasks.Run(Say("never"), key));
  const engine::LogCapture log;
  // A null object is refused as well, but with a complaint in the log.
  EXPECT_FALSE(tasks.Run(Say("never"), static_cast<engine::Object*>(nullptr)));
  EXPECT_EQ(log.Text(), "[Tonsole] Failed to start coroutine for \"\"; HashMap state error.\n");
  Run();
  EXPECT_EQ(Tell(), "bc");

  EXPECT_TRUE(tasks.Halt("b"));
  EXPECT_FALSE(tasks.Halt("b"));
  EXPECT_FALSE(tasks.IsRunning("b"));
  Run();
  EXPECT_EQ(Tell(), "");
}

TEST_F(ActiveSceneTest, AFailureEndsOnlyItsTask) {
  EnterAndStart("Town");
  ActiveScene::FrameTasks().Run(Fail(), "a");
  ActiveScene::FrameTasks().Run(Say("b"));
  const engine::LogCapture log;
  Run(2);
  // Once at the start and once in each of the two frames; the failure in the first of them doesn't
  // disturb it.
  EXPECT_EQ(Tell(), "bbb");
  EXPECT_EQ(log.Text(), "runtime_error: broken\n");
  EXPECT_FALSE(ActiveScene::FrameTasks().IsRunning("a"));
}

TEST_F(ActiveSceneTest, NothingStartsWhileQuitting) {
  EnterAndStart("Town");
  EXPECT_FALSE(ActiveScene::IsQuitting());
  engine::World::NotifyQuit();
  EXPECT_TRUE(ActiveScene::IsQuitting());
  EXPECT_FALSE(ActiveScene::IsPlaying());
  // The empty key tells that nothing was started.
  EXPECT_EQ(ActiveScene::FrameTasks().RunKeyed(Say("never")), "");
  EXPECT_EQ(Tell(), "");
}

TEST_F(ActiveSceneTest, ADisabledRunnerKeepsTasksForLater) {
  auto& runner = engine::SceneObject::Create("a").Add<FrameTaskRunner>();
  // One task stays below the threshold. The two that are taken over when the runner is enabled
  // reach it, and the warning says n=2.
  runner.FrameTaskWarnThreshold = 2;
  const engine::LogCapture log;
  runner.Run(Say("never"));
  Tell();
  // Ends the running task for good, while those that are asked for from now on are queued.
  runner.SetEnabled(false);
  EXPECT_EQ(runner.ActiveFrameTaskCount(), 0);
  EXPECT_TRUE(runner.Run(Say("a"), "a"));
  EXPECT_TRUE(runner.Run(Say("b")));
  EXPECT_TRUE(runner.IsRunning("a"));
  EXPECT_EQ(runner.QueuedFrameTaskCount(), 2);
  EXPECT_EQ(Tell(), "");
  runner.SetEnabled(true);
  EXPECT_EQ(Tell(), "ab");
  EXPECT_EQ(runner.QueuedFrameTaskCount(), 0);
  EXPECT_EQ(log.Text(engine::LogLevel::Warning),
            "[Tonsole] [FrameTaskRunner] Too many concurrent coroutines running on this object! n=2\n"
            "(scene path: \"/a\")\n");
}

TEST_F(ActiveSceneTest, ARunnerTakesOverWhatWaits) {
  auto& runner = engine::SceneObject::Create("a").Add<FrameTaskRunner>();
  FrameTaskRunnerBuffer first, second;
  first.Run(Say("a"));
  second.Run(Say("b"), "b");
  // Puts the tasks of the second buffer behind those of the first and leaves the second empty.
  first.Adopt(second);
  EXPECT_EQ(second.Count(), 0u);
  // Without the queue a disabled runner refuses tasks. A refused buffer keeps its own, as the
  // later AdoptAndRun shows.
  runner.QueueFrameTasksWhileDisabled = false;
  runner.SetEnabled(false);
  EXPECT_FALSE(runner.Run(Say("never")));
  EXPECT_FALSE(runner.AdoptAndRun(first));
  runner.SetEnabled(true);
  EXPECT_TRUE(runner.AdoptAndRun(first));
  EXPECT_EQ(Tell(), "ab");
  // A task that was given no key goes by the runner itself, so this ends "a" and leaves "b".
  EXPECT_TRUE(runner.Halt(&runner));
  Run();
  EXPECT_EQ(Tell(), "b");
  runner.HaltAll();
  Run();
  EXPECT_EQ(Tell(), "");
}

// Waits on the same object in each turn, so the pause has to begin anew whenever it is over.
engine::FrameTask SayInTurns(std::shared_ptr<WaitForFrames> pause) {
  for (;;) {
    story += "a";
    co_await pause;
  }
}

TEST_F(ActiveSceneTest, APauseCanBeUsedAgain) {
  EnterAndStart("Town");
  ActiveScene::FrameTasks().Run(SayInTurns(std::make_shared<WaitForFrames>(3)));
  // The first word comes at the start, the next after three frames: two silent checks lie between
  // them.
  for (const char* told : {"a", "", "", "a", "", "", "a"}) {
    EXPECT_EQ(Tell(), told);
    Run();
  }
}

TEST_F(ActiveSceneTest, TellsOfTheScenesThatComeAndGo) {
  engine::Object listener;
  ActiveScene::OnActiveSceneChanged() +=
      {&listener, [](engine::Scene& scene) { story += scene.Name + "+ "; }};
  ActiveScene::OnSceneUnloaded() += {&listener, [](engine::Scene& scene) { story += scene.Name + "- "; }};
  Enter("Town");
  Enter("Farm");
  // The town is unloaded before the farm becomes active.
  EXPECT_EQ(Tell(), "Town+ Town- Farm+ ");
  EXPECT_EQ(&ActiveScene::Scene(), &engine::Scenes::Active());
}

TEST_F(ActiveSceneTest, KnowsTheAgeOfScenes) {
  // Time passes only as the test says, so ages can be compared exactly.
  engine::FakeClock clock;
  Enter("Town");
  const engine::Scene& town = engine::Scenes::Active();
  clock.Advance(5);
  EXPECT_EQ(ActiveScene::GetSceneAge(), TimeInterval::OfSeconds(5));
  // Added but not loaded, so no time of birth was noted for it.
  EXPECT_EQ(ActiveScene::GetSceneAge(engine::Scenes::Add("Cellar")), TimeInterval::Zero);
  EXPECT_EQ(ActiveScene::GetSceneAge(town), TimeInterval::OfSeconds(5));
  EXPECT_EQ(ActiveScene::GetSceneAge("Town"), TimeInterval::OfSeconds(5));
  EXPECT_EQ(ActiveScene::GetSceneAge("Farm"), TimeInterval::Zero);
}

TEST_F(ActiveSceneTest, SharesItsMoments) {
  engine::Object listener;
  // Kept in a variable, because the same callback is needed again to take it off.
  const engine::Callback<> callback(&listener, [] { story += "update "; });
  ActiveScene::OnUpdate() += callback;
  ActiveScene::OnLateUpdate() += engine::Callback<>(&listener, [] { story += "late "; });
  Enter("Town");
  // Listeners may come before the first scene; entering it runs no update yet.
  EXPECT_EQ(Tell(), "");
  Run();
  EXPECT_EQ(Tell(), "update late ");
  ActiveScene::OnUpdate() -= callback;
  Run();
  EXPECT_EQ(Tell(), "late ");
}

TEST_F(ActiveSceneTest, CallsComeLater) {
  EnterAndStart("Town");
  auto object = std::make_unique<engine::Object>();
  const auto say = [](std::string word) { return [=] { story += word; }; };
  TInvoke::NextFrame(say("next "));
  TInvoke::NextFrame(say("never "), [] { return false; });
  TInvoke::NextFrame(say("alive "), object.get());
  // Without a delay the call is made at once, not in the next frame.
  TInvoke::AfterDelay(say("now "), TimeInterval::Zero);
  // The object ends after the first frame, before the quarter second is over, so the call is
  // dropped.
  TInvoke::AfterDelay(say("never "), TimeInterval::OfSeconds(0.25), object.get());
  TInvoke::AfterDelay(say("time "), TimeInterval::OfSeconds(0.25));
  // Counts four frames instead of seconds, so it comes one frame after the quarter second, which
  // is over in the third.
  TInvoke::AfterDelay(say("frames "), TimeInterval(4, true));
  EXPECT_EQ(Tell(), "now ");
  Run();
  EXPECT_EQ(Tell(), "next alive ");
  object.reset();
  Run();
  EXPECT_EQ(Tell(), "");
  Run();
  EXPECT_EQ(Tell(), "time ");
  Run();
  EXPECT_EQ(Tell(), "frames ");
}

}  // namespace
}  // namespace core
