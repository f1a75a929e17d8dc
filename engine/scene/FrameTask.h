#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/base/Object.h"
#include "engine/scene/Time.h"

namespace engine {

// What a frame task waits for. Each of them lasts at least until the next frame.
class Wait {
  enum class Clock : uint8_t { Frames, Game, Real, Condition };

 public:
  static Wait ForFrames(int64_t count) {
    return Wait(Clock::Frames, static_cast<double>(Time::Frame() + count));
  }
  static Wait ForSeconds(double seconds) { return Wait(Clock::Game, Time::Now() + seconds); }
  static Wait ForRealSeconds(double seconds) { return Wait(Clock::Real, Time::RealNow() + seconds); }
  static Wait Until(std::function<bool()> condition) {
    Wait wait(Clock::Condition, 0);
    wait.condition_ = std::move(condition);
    return wait;
  }

  // The look at the clock, which is all that most waits take.
  class Moment {
   public:
    Moment() = default;
    bool HasCome() const {
      if (Time::Frame() <= start_) return false;
      switch (clock_) {
        case Clock::Frames: return static_cast<double>(Time::Frame()) >= end_;
        case Clock::Game: return Time::Now() >= end_ - kRounding;
        case Clock::Real: return Time::RealNow() >= end_ - kRounding;
        case Clock::Condition: break;
      }
      return true;
    }

   private:
    friend class Wait;
    static constexpr double kRounding = 1e-6;  // sixty sixtieths are a second

    Moment(Clock clock, double end) : clock_(clock), start_(Time::Frame()), end_(end) {}

    Clock clock_ = Clock::Condition;
    int64_t start_ = -1;
    double end_ = 0;
  };

  // Not before that.
  const Moment& Earliest() const { return earliest_; }
  bool IsOver() const { return earliest_.HasCome() && (!condition_ || condition_()); }

 private:
  Wait(Clock clock, double end) : earliest_(clock, end) {}

  Moment earliest_;
  std::function<bool()> condition_;
};

inline Wait NextFrame() {
  return Wait::ForFrames(1);
}
inline Wait Frames(int64_t count) {
  return Wait::ForFrames(count);
}
inline Wait Seconds(double seconds) {
  return Wait::ForSeconds(seconds);
}
inline Wait RealSeconds(double seconds) {
  return Wait::ForRealSeconds(seconds);
}
// What the condition needs, it takes by reference from the task, whose variables outlast the wait.
template <class Condition>
Wait Until(Condition condition) {
  static_assert(std::is_trivially_destructible_v<Condition>,
                "GCC 12 destroys such captures twice within a co_await: take them by reference");
  return Wait::Until(std::move(condition));
}

// A routine of another make that a frame task can wait for: it is stepped once a frame, the first time at
// once.
class IRoutine {
 public:
  virtual ~IRoutine() = default;
  // False once there is nothing more to do.
  virtual bool Step() = 0;
};

// A routine over time: a coroutine that returns FrameTask, started on the component that owns it.
// Write them as functions with parameters by value, never as lambdas with captures. One that is an operation
// of an object also ends, as if it were through, when that object is gone: whoever else waits for it goes on.
//
//   FrameTask CloseLater() {
//     co_await Seconds(CloseDelay);
//     isOpen_ = false;
//   }
class FrameTask {
 public:
  class promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  FrameTask(FrameTask&& other) noexcept : routine_(std::exchange(other.routine_, nullptr)) {}
  FrameTask& operator=(FrameTask&& other) noexcept {
    std::swap(routine_, other.routine_);
    return *this;
  }
  ~FrameTask() {
    if (routine_) routine_.destroy();
  }

  // Runs on to the next wait. True once the task has ended; its failure is thrown here.
  bool Step();
  // A step before that does nothing, as long as there is what the task is an operation of.
  Wait::Moment NextStep() const;
  Object::Id Self() const;

 private:
  explicit FrameTask(Handle routine) : routine_(routine) {}

  Handle routine_;
};

class FrameTask::promise_type {
 public:
  promise_type() = default;
  // What it is an operation of comes first among its arguments. GCC 12 hands that over in a way that no
  // constraint here accepts, and then takes the constructor above.
  template <class... Arguments>
  explicit promise_type(Arguments&&... arguments) {
    KeepSelf(arguments...);
  }

  FrameTask get_return_object() { return FrameTask(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure_ = std::current_exception(); }

  std::suspend_always await_transform(Wait wait) {
    wait_.emplace(std::move(wait));
    return {};
  }

  // Another task, stepped as part of this one; stopping the outer task destroys the inner one with it.
  struct Join {
    FrameTask task;
    bool await_ready() { return task.Step(); }
    void await_suspend(Handle outer) {
      outer.promise().wait_.emplace(Wait::Until([this] { return task.Step(); }));
    }
    void await_resume() {}
  };
  template <std::same_as<FrameTask> Task>  // nothing else may turn into one on the way
  Join await_transform(Task task) {
    return {std::move(task)};
  }

  struct JoinRoutine {
    std::shared_ptr<IRoutine> routine;
    bool await_ready() { return !routine->Step(); }
    void await_suspend(Handle outer) {
      outer.promise().wait_.emplace(Wait::Until([this] { return !routine->Step(); }));
    }
    void await_resume() {}
  };
  JoinRoutine await_transform(std::shared_ptr<IRoutine> routine) { return {std::move(routine)}; }

 private:
  friend class FrameTask;

  template <class Self, class... Rest>
  void KeepSelf(Self& self, Rest&...) {
    if constexpr (std::derived_from<Self, Object>) self_ = const_cast<std::remove_const_t<Self>*>(&self);
  }

  Ref<Object> self_;
  std::optional<Wait> wait_;
  std::exception_ptr failure_;
};

class Component;

// A started task. It reads as none in every TaskHandle once it has ended.
class RunningTask : public Object {
 public:
  explicit RunningTask(FrameTask task) : task_(std::move(task)) {}

 private:
  friend class FrameTasks;

  void Step(const Component& host);
  void Stop();

  std::optional<FrameTask> task_;
  bool isStepping_ = false;
  bool isOver_ = false;
};

// "Is it running" is `if (handle)`; "was it started, and not cleared since" is `handle.WasSet()`.
using TaskHandle = Ref<RunningTask>;

// All running tasks, stepped in the order in which they were started. Components start theirs with
// Component::StartTask.
class FrameTasks {
 public:
  // `handle` is filled before the first step, which runs inside this call.
  static void Start(TaskHandle& handle, Component& host, FrameTask task);
  static void Stop(const TaskHandle& handle);
  static void StopAllOf(const Component& host);
  static int CountOf(const Component& host);
  static void Step();

 private:
  static void Step(size_t index);
};

}  // namespace engine
