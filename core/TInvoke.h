#pragma once

#include <functional>

#include "core/TimeInterval.h"
#include "engine/scene/FrameTask.h"

namespace core {

// Calls that come later, on ActiveScene::FrameTasks. `ifTrue` is asked once, when the time has come; a call
// that has an object to be alive for is dropped when that is gone.
//
//   TInvoke::AfterDelay([=] { LogQueue::PostNow(endpoints); }, TimeInterval::OfMillis(20));
class TInvoke {
 public:
  using Action = std::function<void()>;
  using Condition = std::function<bool()>;

  static void NextFrame(Action action, Condition ifTrue = {});
  static void NextFrame(Action action, const engine::Object* ifAlive, Condition ifTrue = {});

  // At once when there is nothing to wait for.
  static void AfterDelay(Action action, TimeInterval delay, Condition ifTrue = {});
  static void AfterDelay(Action action, TimeInterval delay, const engine::Object* ifAlive,
                         Condition ifTrue = {});

  // The same as a task for whoever runs it. Counts real time down frame by frame.
  static engine::FrameTask DelayedRoutine(Action action, TimeInterval delay, Condition ifTrue = {});
};

}  // namespace core
