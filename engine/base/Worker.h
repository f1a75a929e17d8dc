#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>

namespace engine {

// A thread that does what it is given, one after the other. What is left when it goes is never done.
class Worker {
 public:
  template <class Task>
  auto Do(Task task) {
    using Result = std::invoke_result_t<Task&>;
    const auto work = std::make_shared<std::packaged_task<Result()>>(std::move(task));
    Add([work] { (*work)(); });
    return work->get_future();
  }

 private:
  void Add(std::function<void()> task);
  void Run(const std::stop_token& stop);

  std::mutex mutex_;
  std::condition_variable_any isDue_;
  std::deque<std::function<void()>> tasks_;
  std::jthread thread_{[this](const std::stop_token& stop) { Run(stop); }};
};

}  // namespace engine
