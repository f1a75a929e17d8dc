#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "core/performance/ProfilerRecorder.h"
#include "core/performance/SampleStats.h"
#include "engine/base/OrderedMap.h"

namespace core {

// Keeps figures over several counters, for people to read.
class ProfileRecorderTracker {
 public:
  class Statistics {
   public:
    Statistics(int maxSampleCount, ProfilerUnit unit)
        : window_(static_cast<size_t>(std::max(maxSampleCount, 1))), unit_(unit) {}

    void Record(double value);
    double LastSample() const { return latest_.empty() ? 0 : latest_.back(); }
    // The last value, then average, maximum and spread: "212,210,214,1532". What was asked for as figures of
    // a part of the time follows as zeros.
    std::string DisplayString() const;
    std::string ToString() const;

   private:
    size_t window_;
    ProfilerUnit unit_;
    std::vector<double> latest_;
    SampleStats overall_;
  };

  // The second time, nothing changes.
  void AddRecorder(const std::string& profilerName, const std::string& category, int sampleCount);
  void Update();

  // A line for each.
  std::string DisplayStrings() const;
  std::string ToString() const;

 private:
  struct StatRecorder {
    std::unique_ptr<ProfilerRecorder> recorder;
    Statistics statistics;
  };
  engine::OrderedMap<std::string, std::shared_ptr<StatRecorder>> activeRecorders_;
};

}  // namespace core
