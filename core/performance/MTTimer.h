#pragma once

#include "core/TimeInterval.h"
#include "core/performance/DurationPolicy.h"

namespace core {

// A stopwatch that knows how much of its time the program spent in the background.
class MTTimer {
 public:
  MTTimer() { Start(); }

  void Start();
  void Stop();
  // Goes on from where it was stopped.
  void Resume();
  bool IsRunning() const { return isRunning_; }
  TimeInterval Elapsed(DurationPolicy policy) const;

  void OnTaskedOut();
  void OnTaskedIn();

  bool operator==(const MTTimer&) const = default;

 private:
  // On the clock that no change of the date moves.
  engine::TimeSpan start_;
  engine::TimeSpan stop_;
  bool isRunning_ = false;
  std::optional<engine::TimeSpan> taskedOut_;
  engine::TimeSpan background_;
};

}  // namespace core
