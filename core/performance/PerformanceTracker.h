#pragma once

#include <optional>
#include <string>

#include "core/TimeInterval.h"
#include "core/TomponentSingleton.h"
#include "core/performance/GameEndStats.h"
#include "core/performance/ProfilerRecorder.h"
#include "engine/base/Callback.h"

namespace core {

// Measures a run of the game from its start to its stop: frames, memory, and on wish the way to a server.
class PerformanceTracker : public TomponentSingleton<PerformanceTracker> {
 public:
  // Seconds from the start of the program to the first call, which is the only one that counts.
  static float MarkAppLaunch();
  static float GetEngineAppLaunchTime();

  void StartTracking();
  void StartTracking(const std::string& ipv4Address);
  // Goes on until tracking stops.
  void TrackPing(const std::string& serverIPv4);
  void StopTracking();

  bool IsTracking() const { return isTracking_; }
  // Of the run so far.
  float GetCurrentTimeSec() const;
  float GetCurrentAverageFPS() const;
  // Of the last one that was stopped.
  const GameEndStats& GetGameEndStats() const { return gameEndStats_; }

  engine::CallbackList<int>& OnPingUpdate() { return onPingUpdate_; }
  engine::CallbackList<const GameEndStats&>& OnTrackerStopped() { return onTrackerStopped_; }

  void OnUpdate() override;
  void OnFocus(bool hasFocus) override;
  void OnDisabled() override;

 private:
  engine::FrameTask SampleMemory();
  engine::FrameTask Ping(std::string serverIPv4);

  struct Run {
    int frames = 0;
    int longFrames = 0;
    double normalTime = 0;  // of all frames that were not long
    double usedMemory = 0;
    double heapMemory = 0;
    int memorySamples = 0;
    double pingTime = 0;
    int pings = 0;
  };

  bool isTracking_ = false;
  bool skipsFrame_ = false;  // it holds the time in the background
  Run run_;
  GameEndStats gameEndStats_;
  engine::TaskHandle memoryTask_;
  engine::TaskHandle pingTask_;
  engine::CallbackList<int> onPingUpdate_;
  engine::CallbackList<const GameEndStats&> onTrackerStopped_;
};

}  // namespace core
