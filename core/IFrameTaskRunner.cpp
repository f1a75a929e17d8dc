/*
 * Decides whether a task may start, and queues those that come early. Run checks the key and the
 * application before it calls the virtual Start, which in the buffer only appends. MoveTo sends
 * the queue through the other runner's Run, which checks again.
 */
#include "core/IFrameTaskRunner.h"

#include "core/ActiveScene.h"
#include "core/Strings.h"
#include "core/Tonsole.h"

namespace core {

bool IFrameTaskRunner::Run(engine::FrameTask task, TaskKey key) {
  if (key.IsMissing()) Tonsole::Error("Failed to start coroutine for \"\"; HashMap state error.");
  return !ActiveScene::IsQuitting() && key.IsAlive() && Start(std::move(task), std::move(key));
}

std::string IFrameTaskRunner::RunKeyed(engine::FrameTask task) {
  std::string key = Strings::MakeGUID();
  return Run(std::move(task), key) ? key : std::string();
}

bool FrameTaskRunnerBuffer::Start(engine::FrameTask task, TaskKey key) {
  queue_.push_back({std::move(task), std::move(key)});
  return true;
}

bool FrameTaskRunnerBuffer::IsRunning(const TaskKey& key) const {
  return key.IsAlive() && std::ranges::find(queue_, key, &Queued::key) != queue_.end();
}

bool FrameTaskRunnerBuffer::Halt(const TaskKey& key) {
  return std::erase_if(queue_, [&](const Queued& queued) { return queued.key == key; }) > 0;
}

void FrameTaskRunnerBuffer::MoveTo(IFrameTaskRunner& runner) {
  // The queue is emptied first, so a task queued during the loop can't disturb it and stays for
  // later.
  for (Queued& queued : std::exchange(queue_, {})) runner.Run(std::move(queued.task), std::move(queued.key));
}

}  // namespace core
