/*
 * Queues tasks for one thread: Add wakes Run, which takes them in order and unlocks while each
 * runs, so that others can be added.
 */
#include "engine/base/Worker.h"

namespace engine {

void Worker::Add(std::function<void()> task) {
  const std::lock_guard lock(mutex_);
  tasks_.push_back(std::move(task));
  isDue_.notify_one();
}

void Worker::Run(const std::stop_token& stop) {
  for (std::unique_lock lock(mutex_); isDue_.wait(lock, stop, [this] { return !tasks_.empty(); });) {
    // The wait also returns true at a stop while tasks remain, so the loop wouldn't end by itself.
    if (stop.stop_requested()) return;
    const std::function<void()> task = std::move(tasks_.front());
    tasks_.pop_front();
    lock.unlock();
    task();
    lock.lock();
  }
}

}  // namespace engine
