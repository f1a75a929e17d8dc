/*
 * Tells the time, from the system's clocks or, while a FakeClock lives, from that object's fields.
 * The pointer below is the switch: the reads and Sleep look at it first, and SinceBoot goes past
 * it to the machine. Fakes nest like a stack, for each remembers the one it covers and puts it
 * back, so the last made must be the first destroyed. Real time is machine time less the start
 * kept for the run.
 */
#include "engine/base/Clock.h"

#include <ctime>
#include <thread>

#include "engine/base/PerRun.h"
#include "engine/base/Sleep.h"

namespace engine {
namespace {

// The innermost living FakeClock, not owned.
FakeClock* fake = nullptr;

// The system's clocks count in steps of their own.
template <class Duration>
TimeSpan Span(Duration duration) {
  using Steps = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::kPerSecond>>;
  return TimeSpan(std::chrono::duration_cast<Steps>(duration).count());
}

}  // namespace

DateTime Clock::UtcNow() {
  if (fake) return fake->utc_;
  return DateTime::UnixEpoch() + Span(std::chrono::system_clock::now().time_since_epoch());
}

DateTime Clock::LocalNow() {
  return UtcNow().ToLocal();
}

TimeSpan Clock::OffsetAt(DateTime utc) {
  if (fake) return fake->offset_;
  const std::time_t seconds = (utc - DateTime::UnixEpoch()).Ticks() / TimeSpan::kPerSecond;
  std::tm local{};
  localtime_r(&seconds, &local);
  return TimeSpan(local.tm_gmtoff * TimeSpan::kPerSecond);
}

TimeSpan Clock::MachineTime() {
  return fake ? fake->machineTime_ : SinceBoot();
}

TimeSpan Clock::SinceBoot() {
#ifdef CLOCK_BOOTTIME  // the steady clock stands still while the device sleeps
  timespec time{};
  if (clock_gettime(CLOCK_BOOTTIME, &time) == 0) {
    // A tick is 100 ns: 1 s and 250 ns make 10000002 ticks.
    return TimeSpan(time.tv_sec * TimeSpan::kPerSecond + time.tv_nsec / 100);
  }
#endif
  return Span(std::chrono::steady_clock::now().time_since_epoch());
}

bool Clock::IsFake() {
  return fake != nullptr;
}

TimeSpan& Clock::RunStart() {
  static PerRun<TimeSpan> start(&MachineTime);
  return *start;
}

TimeSpan Clock::RealTime() {
  // The start comes first, since asking for it may set it; a machine time read earlier could lie
  // before it.
  const TimeSpan start = RunStart();
  return MachineTime() - start;
}

// Machine time is taken over from the clock in force, so real time doesn't jump when a fake
// begins.
FakeClock::FakeClock(DateTime utc, TimeSpan offset)
    : utc_(utc.WithZone(DateTime::Zone::Utc)),
      offset_(offset),
      machineTime_(Clock::MachineTime()),
      outer_(fake) {
  fake = this;
}

FakeClock::~FakeClock() {
  // Must be read while this fake still counts. If it says 90 s and the clock beneath stands at 40
  // s, the start becomes -50 s, and real time is 90 s again.
  const TimeSpan before = Clock::RealTime();
  fake = outer_;
  Clock::RunStart() = Clock::MachineTime() - before;  // real time goes on from where it was
}

void FakeClock::Advance(TimeSpan time) {
  utc_ += time;
  machineTime_ += time;
}

void FakeClock::SetUtc(DateTime utc) {
  utc_ = utc.WithZone(DateTime::Zone::Utc);
}

void Sleep(TimeSpan time) {
  if (fake) return fake->Advance(time);
  std::this_thread::sleep_for(std::chrono::duration<double>(time.TotalSeconds()));
}

}  // namespace engine
