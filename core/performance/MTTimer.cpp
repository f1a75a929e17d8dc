#include "core/performance/MTTimer.h"

#include "engine/base/Clock.h"

namespace core {

using engine::Clock;

void MTTimer::Start() {
  start_ = Clock::RealTime();
  background_ = {};
  isRunning_ = true;
}

void MTTimer::Stop() {
  stop_ = Clock::RealTime();
  isRunning_ = false;
}

void MTTimer::Resume() {
  if (isRunning_) return;
  start_ = start_ + (Clock::RealTime() - stop_);
  isRunning_ = true;
}

TimeInterval MTTimer::Elapsed(DurationPolicy policy) const {
  const engine::TimeSpan all = (isRunning_ ? Clock::RealTime() : stop_) - start_;
  return TimeInterval(policy == DurationPolicy::IgnoreMultitask ? all - background_ : all);
}

void MTTimer::OnTaskedOut() {
  if (isRunning_) taskedOut_ = Clock::RealTime();
}

void MTTimer::OnTaskedIn() {
  if (taskedOut_) background_ = background_ + (Clock::RealTime() - *taskedOut_);
  taskedOut_.reset();
}

}  // namespace core
