#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/TimeInterval.h"
#include "core/performance/ProfilerRecorder.h"
#include "engine/scene/FrameTask.h"

namespace core {

// Looks at one of the program's counters for a few frames, rests, and looks again: little work for what
// changes slowly.
class CoarseSampler {
 public:
  // The least kind of build in which it runs.
  enum class EnableLevel : int32_t { Disabled = 0, Editor = 1, DebugBuild = 2, ReleaseBuild = 3 };

  static constexpr int DEFAULT_BATCH_SIZE = 3;
  static constexpr double DEFAULT_REST_SECONDS = 5;

  std::string Category;
  std::string Stat;                    // the counter's name, see ProfilerRecorder
  int BatchSize = DEFAULT_BATCH_SIZE;  // frames
  TimeInterval RestInterval = TimeInterval::OfSeconds(DEFAULT_REST_SECONDS);
  EnableLevel EnabledIn = EnableLevel::DebugBuild;
  static auto Fields() {
    return engine::Fields<&CoarseSampler::Category, &CoarseSampler::Stat, &CoarseSampler::BatchSize,
                          &CoarseSampler::RestInterval, &CoarseSampler::EnabledIn>();
  }

  static CoarseSampler SystemRAM();
  static CoarseSampler ManagedRAM();
  static CoarseSampler ManagedGCTime();
  static bool ShouldSkip(EnableLevel level);

  // False when its settings make no sense, or when it isn't meant for this build.
  bool Setup();
  bool IsReady() const { return recorder_ != nullptr; }
  // To be called once a frame. False when it is not ready.
  bool Step() {
    if (IsReady() && IsDue()) Advance();
    return IsReady();
  }
  void Dispose();

  bool IsSampling() const { return IsReady() && recorder_->IsRunning(); }
  bool IsResting() const { return IsReady() && rest_; }
  bool HasSamples() const { return count_ > 0; }
  double LastSample() const { return last_; }
  double Mean() const { return HasSamples() ? sum_ / static_cast<double>(count_) : 0; }

  struct Figures {
    double max = 0;
    double min = 0;
    double mean = 0;
    double stdev = 0;
  };
  // All divided by `div`.
  Figures Report(double div = 1) const;

 private:
  bool IsDue();
  void Advance();
  void Process();
  void Take(double value);

  std::shared_ptr<ProfilerRecorder> recorder_;  // that of a copy is the same
  std::optional<engine::Wait> rest_;
  double sum_ = 0;
  double last_ = 0;
  double deviations_ = 0;
  double max_ = 0;
  double min_ = 0;
  int64_t count_ = 0;
};

}  // namespace core
