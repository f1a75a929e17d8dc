/*
 * Adds up frames, memory and ping times while a run lasts and turns the sums into averages when it
 * stops. StartTracking empties run_, starts a named timer in RuntimeSamplers and launches the
 * memory task; OnUpdate counts the frames, and an optional second task measures pings.
 * StopTracking ends both tasks before it reads the sums, stores the result and then tells the
 * listeners.
 */
#include "core/performance/PerformanceTracker.h"

#include "core/performance/RuntimeSamplers.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/Ping.h"
#include "engine/scene/Time.h"

namespace core {
namespace {

const engine::Registered<PerformanceTracker> registeredPerformanceTracker;

constexpr double kMebibyte = 1 << 20;
constexpr double kUpdateSeconds = 1;
constexpr std::string_view kTimer = "time_sec";

engine::PerRun<std::optional<float>> appLaunchTime;

float Average(double sum, double count) {
  // A run without any pings reports 0 instead of dividing by zero.
  return count > 0 ? static_cast<float>(sum / count) : 0;
}

}  // namespace

float PerformanceTracker::MarkAppLaunch() {
  if (*appLaunchTime) {
    engine::Log::Error("Please only call this once, call the function to get the app launch time otherwise");
  } else {
    *appLaunchTime = static_cast<float>(engine::Clock::RealSeconds());
  }
  return **appLaunchTime;
}

float PerformanceTracker::GetEngineAppLaunchTime() {
  if (!*appLaunchTime) engine::Log::Error("App Launch Time not marked");
  return appLaunchTime->value_or(0);
}

void PerformanceTracker::StartTracking() {
  // A run still going is closed first, so its listeners get their figures before run_ is emptied.
  if (isTracking_) StopTracking();
  isTracking_ = true;
  run_ = {};
  RuntimeSamplers::StartTimer(kTimer);
  StartTask(memoryTask_, SampleMemory());
}

void PerformanceTracker::StartTracking(const std::string& ipv4Address) {
  StartTracking();
  TrackPing(ipv4Address);
}

void PerformanceTracker::TrackPing(const std::string& serverIPv4) {
  if (serverIPv4.empty()) {
    return engine::Log::Error("An empty ipv4 was given. Likely meaning unable to resolve hostname to ipv4");
  }
  // One server is asked at a time. The sums stay, so after a change of server within a run the
  // average covers both.
  StopTask(pingTask_);
  StartTask(pingTask_, Ping(serverIPv4));
}

void PerformanceTracker::StopTracking() {
  isTracking_ = false;
  StopTask(memoryTask_);
  StopTask(pingTask_);
  const double seconds = RuntimeSamplers::StopTimer(kTimer).Seconds();
  gameEndStats_ = {.LongFrameCount = run_.longFrames,
                   .AveragePing = Average(run_.pingTime, run_.pings),
                   .AverageFPS = Average(run_.frames, seconds),
                   .AverageSystemUsedRam = Average(run_.usedMemory, run_.memorySamples),
                   .AverageGCRam = Average(run_.heapMemory, run_.memorySamples),
                   .TimeSec = static_cast<float>(seconds)};
  // Comes last, so listeners find the figures stored and tracking already off.
  onTrackerStopped_(gameEndStats_);
}

float PerformanceTracker::GetCurrentTimeSec() const {
  return static_cast<float>(RuntimeSamplers::GetDuration(kTimer).Seconds());
}

float PerformanceTracker::GetCurrentAverageFPS() const {
  return Average(run_.frames, GetCurrentTimeSec());
}

engine::FrameTask PerformanceTracker::SampleMemory() {
  const ProfilerRecorder used("Memory", "System Used Memory");
  const ProfilerRecorder heap("Memory", "GC Used Memory");
  while (true) {
    run_.usedMemory += static_cast<double>(used.CurrentValue()) / kMebibyte;
    run_.heapMemory += static_cast<double>(heap.CurrentValue()) / kMebibyte;
    ++run_.memorySamples;
    co_await engine::RealSeconds(kUpdateSeconds);
  }
}

// The address is taken by value because a coroutine outlives the call that started it, and a
// reference could dangle after the first wait.
engine::FrameTask PerformanceTracker::Ping(std::string serverIPv4) {
  while (true) {
    engine::Ping ping(serverIPv4);
    co_await engine::RealSeconds(kUpdateSeconds);
    while (!ping.IsDone()) co_await engine::NextFrame();
    const int milliseconds = ping.RoundTrip() ? static_cast<int>(ping.RoundTrip()->TotalMilliseconds()) : 0;
    // No answer, or one under a millisecond, enters neither the average nor the callback. The wait
    // at the top of the loop keeps this from spinning.
    if (milliseconds < 1) continue;
    if (isTracking_) {
      run_.pingTime += milliseconds;
      ++run_.pings;
    }
    onPingUpdate_(milliseconds);
  }
}

void PerformanceTracker::OnUpdate() {
  constexpr double kLongest = 0.1;  // seconds, and so much must be known before frames are compared
  constexpr double kFactor = 5;
  // The exchange stands first so that the flag is cleared even when no run is on; otherwise it
  // would swallow the first frame of a later run.
  if (std::exchange(skipsFrame_, false) || !isTracking_) return;
  const double delta = engine::Time::RealDelta();
  const int normalFrames = run_.frames - run_.longFrames;
  ++run_.frames;
  // Long frames stay out of normalTime, so one stutter does not raise the limit for the next. The
  // max avoids a division by zero.
  const bool isLong = delta > kLongest || (run_.normalTime > kLongest &&
                                           delta > kFactor * run_.normalTime / std::max(normalFrames, 1));
  if (isLong) {
    ++run_.longFrames;
  } else {
    run_.normalTime += delta;
  }
}

void PerformanceTracker::OnFocus(bool hasFocus) {
  // Coming back sets the flag, going away clears it.
  skipsFrame_ = hasFocus;
}

void PerformanceTracker::OnDisabled() {
  if (isTracking_) StopTracking();
  TomponentSingleton::OnDisabled();
}

}  // namespace core
