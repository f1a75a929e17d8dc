/*
 * Runs frame tasks under keys while the component is enabled and passes them to buffer_ while it
 * isn't. Start wraps a task in Follow, which steps it until it ends, fails or loses its key;
 * running_ holds the handles by which IsRunning and Halt find it. AdoptAndRun moves waiting tasks
 * in, and HaltAll empties both places.
 */
#include "core/FrameTaskRunner.h"

#include "core/ActiveScene.h"
#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace core {

bool FrameTaskRunner::Start(engine::FrameTask task, TaskKey key) {
  // A key made from the runner itself becomes the empty key, so that both name the same tasks.
  key = Known(key);
  if (!IsRunning()) return QueueFrameTasksWhileDisabled && buffer_.Run(std::move(task), std::move(key));
  std::erase_if(running_, [](const Running& running) { return !running.handle; });
  Running& started = running_.emplace_back(key);
  StartTask(started.handle, Follow(std::move(task), std::move(key)));
  const int count = ActiveFrameTaskCount();
  if (FrameTaskWarnThreshold > 0 && count >= FrameTaskWarnThreshold) {
    Tonsole::Warn(engine::Format("Too many concurrent coroutines running on this object! n={0}", count),
                  this);
  }
  return true;
}

// Ends the task with its key, and reports its failure as the library does.
engine::FrameTask FrameTaskRunner::Follow(engine::FrameTask task, TaskKey key) {
  const auto isOver = [&task, &key] {
    try {
      // The key comes first, so a task isn't stepped again after its key has died.
      return !key.IsAlive() || task.Step();
    } catch (const std::exception& failure) {
      Tonsole::NFE(failure);
      return true;
    }
  };
  // The first step comes before any wait, so a task that ends in it never waits.
  if (!isOver()) co_await engine::Until(isOver);
}

bool FrameTaskRunner::IsRunning(const TaskKey& key) const {
  if (!IsRunning()) return buffer_.IsRunning(Known(key));
  return key.IsAlive() && std::ranges::any_of(running_, [&](const Running& running) {
           return running.handle && running.key == Known(key);
         });
}

bool FrameTaskRunner::Halt(const TaskKey& key) {
  if (!IsRunning()) return buffer_.Halt(Known(key));
  bool wasRunning = false;
  // Whatever a stopped task lets go of may start others.
  for (Running& running : std::vector(running_)) {
    if (!running.handle || !(running.key == Known(key))) continue;
    StopTask(running.handle);
    wasRunning = true;
  }
  return wasRunning;
}

void FrameTaskRunner::HaltAll() {
  buffer_.HaltAll();
  OnDisabled();
}

bool FrameTaskRunner::AdoptAndRun(FrameTaskRunnerBuffer& buffer) {
  // An empty buffer is a success even while tasks can't be taken over.
  if (buffer.Count() == 0) return true;
  if (ActiveScene::IsQuitting() || !(IsRunning() || QueueFrameTasksWhileDisabled)) return false;
  buffer.MoveTo(*this);
  return true;
}

void FrameTaskRunner::OnDisabled() {
  StopAllTasks();
  running_.clear();
}

}  // namespace core
