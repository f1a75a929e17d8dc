#include "core/Promise.h"

#include "core/ActiveScene.h"
#include "core/Exceptions.h"

namespace core::detail {
namespace {

engine::FrameTask Follow(std::shared_ptr<engine::IRoutine> routine) {
  co_await std::move(routine);
}

}  // namespace

// Each list leaves the promise before it is called, so nobody is called twice, whatever the callbacks do.
bool PromiseCore::Step() {
  const PromiseState outcome = state;
  if (outcome == PromiseState::Pending) return true;
  DeliverFailure(outcome == PromiseState::Failed);
  DeliverValue(outcome == PromiseState::Succeeded);
  // One of them has reset it: whoever waits by now waits for the next outcome.
  if (state == PromiseState::Pending) return false;
  failure = nullptr;
  std::exchange(onCompleted, {})();
  return false;
}

void PromiseCore::DeliverFailure(bool hasFailed) {
  const auto waiting = std::exchange(onFailed, {});
  const bool isReported = std::exchange(reportsFailure, false);
  if (!hasFailed) return;
  if (isReported) Tonsole::NFE(failure);
  waiting(failure);
}

void PromiseCore::Reset() {
  state = PromiseState::Pending;
  failure = nullptr;
  reportsFailure = true;
  onFailed.Clear();
  onCompleted.Clear();
}

void PromiseCore::AddFailure(const std::exception_ptr& another) {
  if (!another || another == failure) return;
  failure = failure ? std::make_exception_ptr(MultiException(failure, another)) : another;
}

void Await(std::shared_ptr<PromiseCore> promise, TaskKey key) {
  if (promise->Step()) ActiveScene::FrameTasks().Run(Follow(std::move(promise)), std::move(key));
}

}  // namespace core::detail
