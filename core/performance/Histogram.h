#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <span>
#include <vector>

#include "core/TimeInterval.h"

namespace core {

// A stream of values, as a rule one a frame, told in few samples: each is the mean of what came within a
// period, and how far it was spread. Only the latest samples are held.
class Histogram {
 public:
  struct Sample {
    Sample() = default;
    explicit Sample(float value) : Mean(value) {}
    // A value alone is measured against the sample before it.
    Sample(float value, const Sample& prev);
    explicit Sample(std::span<const float> bucket);

    float Mean = 0;
    float StdDev = 0;
  };

  // The parts of its picture.
  enum class Draw : int32_t {
    None = 0,
    Background = 1,
    MeanGraph = 2,
    MeanLabel = 4,
    StdDevGraph = 8,
    StdDevLabel = 16,
    CeilLabel = 32,
    FloorLabel = 64,
    Mean = MeanGraph | MeanLabel,
    Graph = MeanGraph | StdDevGraph,
    Label = MeanLabel | StdDevLabel,
    StdDev = StdDevGraph | StdDevLabel,
    RangeLabels = CeilLabel | FloorLabel,
    Default = Background | Mean | RangeLabels,
    Everything = 255,
  };

  explicit Histogram(TimeInterval samplePeriod = TimeInterval(engine::TimeSpan::kPerSecond / 2),
                     int maxSamples = 60);

  void SampleValue(float value);
  // The newest mean; before there is one, the first value.
  float LastSample() const { return lastSample_; }
  void Clear();

  int SampleCount() const { return length_; }
  int MaxSampleCount() const { return static_cast<int>(samples_.size()); }
  void SetMaxSampleCount(int count);
  TimeInterval SamplePeriod() const { return period_; }
  void SetSamplePeriod(TimeInterval period) { period_ = period; }

  // The newest is 0.
  const Sample& At(int age) const;

  struct Aggregate {
    int count = 0;
    float mean = 0;
    float stdev = 0;
    float min = std::numeric_limits<float>::max();
    float max = std::numeric_limits<float>::lowest();
  };
  Aggregate AggregateSamples() const;

  // ---- the range that is drawn; one end pushes the other along
  float Ceiling() const { return ceiling_; }
  float Floor() const { return floor_; }
  float MinStdDev() const { return minStdDev_; }
  float MaxStdDev() const { return maxStdDev_; }
  void SetCeiling(float ceiling);
  void SetFloor(float floor);
  // Fits it to the samples, but for so many of the oldest.
  void RecalulateHeight(int skipFirst);

 private:
  // Whether a period is over with that value, which begins the next one.
  bool ShouldAggregate(float value);
  void Write(const Sample& sample);

  std::vector<float> bucket_;  // of the open period
  TimeInterval period_;
  std::vector<Sample> samples_;  // a ring
  int next_ = 0;
  int length_ = 0;
  std::optional<engine::TimeSpan> periodStart_;
  float lastSample_ = 0;
  float ceiling_ = 1;
  float floor_ = 0;
  float minStdDev_ = 0;
  float maxStdDev_ = 0;
};

constexpr engine::EnumReach ReachOf(Histogram::Draw) {
  return {.isFlags = true};
}

}  // namespace core
