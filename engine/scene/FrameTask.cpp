#include "engine/scene/FrameTask.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

PerRun<std::vector<std::unique_ptr<RunningTask>>> tasks;

}  // namespace

bool FrameTask::Step() {
  if (!routine_ || routine_.done()) return true;
  promise_type& promise = routine_.promise();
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

void RunningTask::Step() {
  isStepping_ = true;
  try {
    isOver_ |= task_->Step();
  } catch (const std::exception& failure) {
    Log::Exception(failure, host_);
    isOver_ = true;
  }
  isStepping_ = false;
  if (isOver_) Stop();
}

// A task that stops itself, or is stopped by what it calls, runs on to its next wait.
void RunningTask::Stop() {
  isOver_ = true;
  Retire();
  if (!isStepping_) task_.reset();
}

void FrameTasks::Start(TaskHandle& handle, Component& host, FrameTask task) {
  tasks->push_back(std::make_unique<RunningTask>(host, std::move(task)));
  RunningTask& started = *tasks->back();
  handle = &started;
  started.Step();
}

void FrameTasks::Stop(const TaskHandle& handle) {
  if (handle) handle->Stop();
}

void FrameTasks::StopAllOf(const Component& host) {
  for (size_t i = 0; i < tasks->size(); ++i) {
    RunningTask& task = *(*tasks)[i];
    if (task.host_ == &host && !task.isOver_) task.Stop();
  }
}

int FrameTasks::CountOf(const Component& host) {
  return static_cast<int>(std::ranges::count_if(
      *tasks, [&](const auto& task) { return task->host_ == &host && !task->isOver_; }));
}

void FrameTasks::Step() {
  // Tasks started meanwhile have had this frame's step already.
  for (size_t i = 0, count = tasks->size(); i < count; ++i) {
    RunningTask& task = *(*tasks)[i];
    if (!task.isOver_) task.Step();
  }
  std::erase_if(*tasks, [](const auto& task) { return task->isOver_; });
}

}  // namespace engine
