#pragma once

#include "engine/base/DateTime.h"

namespace engine {

// The device's clocks. Frame and game time are kept by the loop.
class Clock {
 public:
  static DateTime UtcNow();
  static DateTime LocalNow();
  // How far the device's zone is ahead of UTC at that moment.
  static TimeSpan OffsetAt(DateTime utc);

  // Since the run first asked, which the boot does. Never goes back, whatever happens to the date.
  static TimeSpan RealTime();
  static double RealSeconds() { return RealTime().TotalSeconds(); }

  // Of the machine itself, the time it slept included, whatever stands in for its clocks. The loop moves the
  // game on by it.
  static TimeSpan SinceBoot();
  // Whether a FakeClock stands in: then an hour may pass in seconds.
  static bool IsFake();

 private:
  friend class FakeClock;

  static TimeSpan MachineTime();
  static TimeSpan& RunStart();
};

// Stands in for the device's clocks as long as it lives, and moves only by hand.
class FakeClock {
 public:
  explicit FakeClock(DateTime utc = DateTime(638397072000000000), TimeSpan offset = {});  // 2024-01-01 12:00
  ~FakeClock();
  FakeClock(const FakeClock&) = delete;
  FakeClock& operator=(const FakeClock&) = delete;

  void Advance(TimeSpan time);
  void Advance(double seconds) { Advance(TimeSpan::FromSeconds(seconds)); }
  // As somebody does who changes the date in the device's settings: real time goes on from where it was.
  void SetUtc(DateTime utc);
  void SetOffset(TimeSpan offset) { offset_ = offset; }

 private:
  friend class Clock;

  DateTime utc_;
  TimeSpan offset_;
  TimeSpan machineTime_;
  FakeClock* outer_;
};

}  // namespace engine
