#pragma once

#include <memory>

#include "core/TomponentSingleton.h"
#include "core/performance/ProfileRecorderTracker.h"

namespace core {

// Follows some of the program's counters, and shows them in the upper left corner while it is in debug mode.
class DebugPerformanceManager : public TomponentSingleton<DebugPerformanceManager> {
 public:
  bool DebugMode = false;
  // Real seconds between samples; with more than 0 it begins by itself.
  float Interval = 0;
  int StdevSampleCount = 60;
  static auto Fields() {
    return TomponentSingleton::Fields() +
           engine::Fields<&DebugPerformanceManager::DebugMode, &DebugPerformanceManager::Interval,
                          &DebugPerformanceManager::StdevSampleCount>();
  }

  void Initialize(float interval);
  // With the heap, all memory and the time of a frame.
  void Initialize(float interval, int stdevSampleCount);
  // None before it is initialized.
  ProfileRecorderTracker* Tracker() { return tracker_.get(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnPause(bool isPaused) override;

 private:
  void OnGUI();

  std::unique_ptr<ProfileRecorderTracker> tracker_;
  double lastTime_ = 0;
};

}  // namespace core
