/*
 * Steps coroutines that belong to components. Start appends a task and runs it to its first wait;
 * FrameTasks::Step then goes through the list, skips tasks whose time has not come and at the end
 * removes those that are over. Stopping a task marks it and drops its coroutine, but the entry
 * stays until that cleanup, so indexes hold while tasks start and stop one another.
 */
#include "engine/scene/FrameTask.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

// What is looked at in every frame stands side by side: most tasks only wait.
struct StartedTask {
  std::unique_ptr<RunningTask> task;
  const Component* host;
  Wait::Moment nextStep = {};
  Object::Id self = {};

  // A task whose object is gone is due at once, so that FrameTask::Step can end it without sitting
  // out, say, a wait of 600 seconds.
  bool IsDue() const { return nextStep.HasCome() || !Object::IsAlive(self); }
};

struct TaskList {
  std::vector<StartedTask> entries;
  bool hasEnded = false;  // one of them
};

PerRun<TaskList> tasks;

}  // namespace

bool FrameTask::Step() {
  if (!routine_ || routine_.done()) return true;
  promise_type& promise = routine_.promise();
  // WasSet tells a task whose object is gone from one that never had an object; only the former
  // ends here.
  if (promise.self_.WasSet() && !promise.self_) {
    std::exchange(routine_, nullptr).destroy();
    return true;
  }
  if (promise.wait_ && !promise.wait_->IsOver()) return false;
  promise.wait_.reset();
  routine_.resume();
  if (promise.failure_) std::rethrow_exception(std::exchange(promise.failure_, nullptr));
  return routine_.done();
}

Wait::Moment FrameTask::NextStep() const {
  const bool isWaiting = routine_ && !routine_.done() && routine_.promise().wait_;
  return isWaiting ? routine_.promise().wait_->Earliest() : Wait::Moment();
}

Object::Id FrameTask::Self() const {
  return routine_ ? routine_.promise().self_.GetId() : Object::Id();
}

void RunningTask::Step(const Component& host) {
  isStepping_ = true;
  try {
    // Or-ed, because a task that stopped itself during this step may still return false from its
    // next wait.
    isOver_ |= task_->Step();
  } catch (const std::exception& failure) {
    Log::Exception(failure, &host);
    isOver_ = true;
  }
  isStepping_ = false;
  if (isOver_) Stop();
}

// A task that stops itself, or is stopped by what it calls, runs on to its next wait.
void RunningTask::Stop() {
  isOver_ = tasks->hasEnded = true;
  Retire();
  // A coroutine must not be destroyed while it runs. RunningTask::Step calls Stop again after the
  // step, and then it goes.
  if (!isStepping_) task_.reset();
}

void FrameTasks::Start(TaskHandle& handle, Component& host, FrameTask task) {
  const size_t index = tasks->entries.size();
  tasks->entries.push_back({std::make_unique<RunningTask>(std::move(task)), &host});
  handle = tasks->entries.back().task.get();
  Step(index);
}

void FrameTasks::Step(size_t index) {
  // The task lies on the heap, so this reference holds even when the step starts others and the
  // entries move.
  RunningTask& task = *tasks->entries[index].task;
  if (task.isOver_) return;
  task.Step(*tasks->entries[index].host);
  if (task.isOver_) return;
  StartedTask& entry = tasks->entries[index];  // there may be more of them by now
  entry.nextStep = task.task_->NextStep();
  entry.self = task.task_->Self();
}

void FrameTasks::Stop(const TaskHandle& handle) {
  if (handle) handle->Stop();
}

void FrameTasks::StopAllOf(const Component& host) {
  for (size_t i = 0; i < tasks->entries.size(); ++i) {
    const StartedTask& entry = tasks->entries[i];
    if (entry.host == &host && !entry.task->isOver_) entry.task->Stop();
  }
}

int FrameTasks::CountOf(const Component& host) {
  return static_cast<int>(std::ranges::count_if(
      tasks->entries, [&](const StartedTask& entry) { return entry.host == &host && !entry.task->isOver_; }));
}

void FrameTasks::Step() {
  // Tasks started meanwhile have had this frame's step already.
  for (size_t i = 0, count = tasks->entries.size(); i < count; ++i) {
    if (tasks->entries[i].IsDue()) Step(i);
  }
  if (!std::exchange(tasks->hasEnded, false)) return;
  std::erase_if(tasks->entries, [](const StartedTask& entry) { return entry.task->isOver_; });
}

}  // namespace engine
