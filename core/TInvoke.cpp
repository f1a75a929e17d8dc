/*
 * Puts calls off by handing a coroutine to the frame tasks of the active scene. The public
 * overloads all meet in RunAfter, which drops, runs or schedules the action.
 */
#include "core/TInvoke.h"

#include "core/ActiveScene.h"
#include "core/IFrameTaskRunner.h"

namespace core {
namespace {

void Invoke(const TInvoke::Action& action, const TInvoke::Condition& ifTrue) {
  if (!ifTrue || ifTrue()) action();
}

void RunAfter(TInvoke::Action action, TimeInterval delay, TInvoke::Condition ifTrue, TaskKey key) {
  // Comes before the look at the delay, so a dead object also stops a call that would run at once.
  if (!key.IsAlive()) return;
  if (delay.Ticks() <= 0) {
    // Runs inside the caller's own call, before that returns.
    Invoke(action, ifTrue);
  } else {
    ActiveScene::FrameTasks().Run(TInvoke::DelayedRoutine(std::move(action), delay, std::move(ifTrue)),
                                  std::move(key));
  }
}

}  // namespace

void TInvoke::NextFrame(Action action, Condition ifTrue) {
  RunAfter(std::move(action), TimeInterval::Frame, std::move(ifTrue), {});
}

void TInvoke::NextFrame(Action action, const engine::Object* ifAlive, Condition ifTrue) {
  RunAfter(std::move(action), TimeInterval::Frame, std::move(ifTrue), ifAlive);
}

void TInvoke::AfterDelay(Action action, TimeInterval delay, Condition ifTrue) {
  RunAfter(std::move(action), delay, std::move(ifTrue), {});
}

void TInvoke::AfterDelay(Action action, TimeInterval delay, const engine::Object* ifAlive, Condition ifTrue) {
  RunAfter(std::move(action), delay, std::move(ifTrue), ifAlive);
}

engine::FrameTask TInvoke::DelayedRoutine(Action action, TimeInterval delay, Condition ifTrue) {
  // The arguments are the coroutine's own copies, as it outlives its caller. Each round takes one
  // frame off and then waits.
  while (delay.Ticks() > 0) {
    delay.DecrementFrame();
    co_await engine::NextFrame();
  }
  Invoke(action, ifTrue);
}

}  // namespace core
