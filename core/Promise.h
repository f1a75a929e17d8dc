#pragma once

#include <concepts>
#include <exception>
#include <memory>
#include <string>

#include "core/Exceptions.h"
#include "core/IFrameTaskRunner.h"
#include "core/Tonsole.h"
#include "engine/base/Callback.h"
#include "engine/base/Text.h"

namespace core {

// Forgotten stands for neither: nobody wants to know any more, or nobody could be asked.
enum class PromiseState : int32_t { Pending, Failed, Forgotten, Succeeded };

namespace detail {

// What all promises have, whatever their value is.
class PromiseCore : public engine::IRoutine {
 public:
  bool Step() override;
  void Reset();
  void AddFailure(const std::exception_ptr& another);

  PromiseState state = PromiseState::Pending;
  std::exception_ptr failure;
  bool reportsFailure = true;
  engine::CallbackList<std::exception_ptr> onFailed;
  engine::CallbackList<> onCompleted;

 protected:
  // To those who wait for the value, if it has come; afterwards nobody does.
  virtual void DeliverValue(bool hasCome) = 0;

 private:
  void DeliverFailure(bool hasFailed);
};

}  // namespace detail

// A value that is still to come. Copies speak of the same one. Who settles a promise calls nobody: the
// callbacks run once, when it is next awaited or stepped. Added later than that they run at once, if they fit
// the outcome.
//
//   Promise<std::string> reply;
//   reply.Succeeded(Callback<const std::string&>::To<&GeoIP::OnReply>(this)).AwaitFrameTask();
//   ...
//   reply.CompleteWith(text);
//
// Frame tasks write `co_await reply`.
template <class T>
class Promise {
 public:
  using State = PromiseState;

  // A failure is reported to the log, unless that is squelched.
  explicit Promise(bool squelchDefaultFailAction = false) {
    core_->reportsFailure = !squelchDefaultFailAction;
  }

  // These have an outcome from the start.
  static Promise ForgetOnArrival(bool squelch = false) { return Promise(squelch).Forget(); }
  static Promise SucceedOnArrival(T value, bool squelch = false) {
    return Promise(squelch).CompleteWith(std::move(value));
  }
  // With whatever FailWith takes.
  static Promise FailOnArrival(auto&& flotsamOrFailure, bool squelch = false) {
    return Promise(squelch).FailWith(std::forward<decltype(flotsamOrFailure)>(flotsamOrFailure));
  }

  // Also when it has failed: then it may say why, or be what there was so far.
  const T& Value() const { return core_->value; }
  State GetState() const { return core_->state; }
  bool IsCompleted() const { return GetState() != State::Pending; }
  bool IsSucceeded() const { return GetState() == State::Succeeded; }
  bool IsFailed() const { return GetState() == State::Failed; }
  bool IsForgotten() const { return GetState() == State::Forgotten; }

  // The value that it will have if nothing else comes.
  Promise& Maybe(T value) {
    if (!IsCompleted()) core_->value = std::move(value);
    return *this;
  }
  // Only a pending promise can succeed, and one that has succeeded can get another value.
  Promise& Complete() {
    if (!IsCompleted()) core_->state = State::Succeeded;
    return *this;
  }
  Promise& CompleteWith(T value) {
    Complete();
    if (IsSucceeded()) core_->value = std::move(value);
    return *this;
  }
  Promise& Forget() {
    core_->state = State::Forgotten;
    return *this;
  }
  // What has succeeded can't fail any more, unless it is forgotten first.
  Promise& Fail() {
    TryFail();
    return *this;
  }
  Promise& FailWith(T flotsam) {
    if (TryFail()) core_->value = std::move(flotsam);
    return *this;
  }
  // Several failures are joined.
  Promise& FailWith(const std::exception_ptr& failure) {
    if (TryFail()) core_->AddFailure(failure);
    return *this;
  }
  // In a catch block, pass std::current_exception(): a plain std::exception has lost its words.
  template <std::derived_from<std::exception> E>
  requires(!std::same_as<E, std::exception>) Promise& FailWith(const E& failure) {
    return FailWith(std::make_exception_ptr(failure));
  }

  // The log leaves this out.
  Promise& FailWithBrief(const std::string& message) { return FailWith(FauxException(message)); }

  Promise& Succeeded(engine::Callback<const T&> callback) {
    if (IsSucceeded()) {
      callback(Value());
    } else if (!IsCompleted()) {
      core_->onSucceeded.Add(std::move(callback));
    }
    return *this;
  }
  // What it failed with is none for a failure without an exception, and once it has been delivered.
  Promise& Failed(engine::Callback<std::exception_ptr> callback) {
    if (IsFailed()) {
      callback(core_->failure);
    } else if (!IsCompleted()) {
      core_->onFailed.Add(std::move(callback));
    }
    return *this;
  }
  Promise& Completed(engine::Callback<> callback) {
    if (IsCompleted()) {
      callback();
    } else {
      core_->onCompleted.Add(std::move(callback));
    }
    return *this;
  }

  // These take a callback off again.
  void RemoveSucceeded(const engine::Callback<const T&>& callback) { core_->onSucceeded.Remove(callback); }
  void RemoveFailed(const engine::Callback<std::exception_ptr>& callback) {
    core_->onFailed.Remove(callback);
  }
  void RemoveCompleted(const engine::Callback<>& callback) { core_->onCompleted.Remove(callback); }
  // Keeps the failure out of the log.
  void SquelchDefaultFailureAction() { core_->reportsFailure = false; }

  // Runs the callbacks in the first frame in which there is an outcome, or now if there is one.
  void AwaitFrameTask(TaskKey key = {}) const;
  // Runs them now. Without an outcome there is nothing to run.
  void AwaitBlocking() const { std::shared_ptr(core_)->Step(); }
  operator std::shared_ptr<engine::IRoutine>() const { return core_; }

  // Runs them if there is an outcome, and makes it as good as new.
  void Dispose() {
    AwaitBlocking();
    Reset();
  }
  // As good as new; whoever waited is forgotten.
  void Reset() {
    core_->Reset();
    core_->onSucceeded.Clear();
    core_->value = T();
  }

  // "Promise<string>(Succeeded): "US""
  std::string ToString() const {
    return engine::Format("{0}({1}): \"{2}\"", engine::TypeName<Promise>(), GetState(), Value());
  }

 private:
  struct Core : detail::PromiseCore {
    void DeliverValue(bool hasCome) override {
      const auto waiting = std::exchange(onSucceeded, {});
      if (hasCome) waiting(value);
    }
    T value{};
    engine::CallbackList<const T&> onSucceeded;
  };

  bool TryFail() {
    if (IsSucceeded()) {
      Tonsole::Warn<Promise>("Cannot fail a Promise once it's already completed!");
      return false;
    }
    core_->state = State::Failed;
    return true;
  }

  std::shared_ptr<Core> core_ = std::make_shared<Core>();
};

namespace detail {
void Await(std::shared_ptr<PromiseCore> promise, TaskKey key);
}

template <class T>
void Promise<T>::AwaitFrameTask(TaskKey key) const {
  detail::Await(core_, std::move(key));
}

}  // namespace core
