#include "core/performance/Histogram.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"

namespace core {

Histogram::Sample::Sample(float value, const Sample& prev) : Mean(value) {
  const float distance = std::abs(value - prev.Mean);
  const float squares = prev.StdDev * prev.StdDev + distance * distance;
  StdDev = prev.StdDev > 0 ? std::sqrt(squares * 0.5f) : distance;
}

Histogram::Sample::Sample(std::span<const float> bucket) {
  constexpr float kNothing = 1e-6f;
  const auto count = static_cast<float>(bucket.size());
  double sum = 0;
  for (const float value : bucket) sum += value;
  Mean = static_cast<float>(sum / count);
  float squares = 0;
  for (const float value : bucket) squares += (value - Mean) * (value - Mean);
  StdDev = squares < kNothing ? 0 : std::sqrt(squares / count);
}

Histogram::Histogram(TimeInterval samplePeriod, int maxSamples)
    : period_(samplePeriod.AtLeast(TimeInterval::Frame)),
      samples_(static_cast<size_t>(std::max(maxSamples, 1))) {}

bool Histogram::ShouldAggregate(float value) {
  constexpr int64_t kEveryValue = 9;  // ticks: a period as short as this holds no more than one
  const engine::TimeSpan now = engine::Clock::RealTime();
  if (period_.Ticks() > kEveryValue) {
    if (!periodStart_) lastSample_ = value;
    if (!periodStart_ || (now - *periodStart_).Ticks() < period_.Ticks()) {
      if (!periodStart_) periodStart_ = now;
      bucket_.push_back(value);
      return false;
    }
  }
  periodStart_ = now;
  return true;
}

void Histogram::SampleValue(float value) {
  if (!ShouldAggregate(value)) return;
  if (!bucket_.empty()) {
    Write(Sample(bucket_));
    bucket_.clear();
    bucket_.push_back(value);
  } else if (length_ > 0) {
    const Sample prev = At(0);
    Write(Sample(value, prev));
    if (prev.StdDev > maxStdDev_) {
      maxStdDev_ = prev.StdDev;
    } else if (prev.StdDev < minStdDev_) {
      minStdDev_ = prev.StdDev;
    }
  } else {
    Write(Sample(value));
  }
}

void Histogram::Write(const Sample& sample) {
  samples_[static_cast<size_t>(next_)] = sample;
  lastSample_ = sample.Mean;
  next_ = (next_ + 1) % MaxSampleCount();
  length_ = std::min(length_ + 1, MaxSampleCount());
}

const Histogram::Sample& Histogram::At(int age) const {
  return samples_[static_cast<size_t>((next_ + MaxSampleCount() - 1 - age) % MaxSampleCount())];
}

void Histogram::Clear() {
  bucket_.clear();
  periodStart_.reset();
  next_ = length_ = 0;
}

// The latest samples stay, and stay in their order.
void Histogram::SetMaxSampleCount(int count) {
  count = std::max(count, 1);
  if (count == MaxSampleCount()) return;
  std::vector<Sample> resized(static_cast<size_t>(count));
  const int kept = std::min(count, length_);
  for (int age = 0; age < kept; ++age) resized[static_cast<size_t>(kept - 1 - age)] = At(age);
  samples_ = std::move(resized);
  length_ = kept;
  next_ = kept % count;
}

Histogram::Aggregate Histogram::AggregateSamples() const {
  Aggregate all{.count = length_};
  if (length_ == 0) return all;
  double sum = 0;
  double squares = 0;
  for (int age = 0; age < length_; ++age) {
    const Sample& sample = At(age);
    all.min = std::min(all.min, sample.Mean);
    all.max = std::max(all.max, sample.Mean);
    sum += sample.Mean;
    squares += sample.StdDev * sample.StdDev;
  }
  all.mean = static_cast<float>(sum / length_);
  all.stdev = static_cast<float>(std::sqrt(squares / length_));
  return all;
}

// ---- the range that is drawn

void Histogram::SetCeiling(float ceiling) {
  if (ceiling_ < floor_) floor_ = ceiling - std::abs(ceiling_ - floor_);
  ceiling_ = ceiling;
}

void Histogram::SetFloor(float floor) {
  if (floor > ceiling_) ceiling_ = floor + std::abs(ceiling_ - floor_);
  floor_ = floor;
}

void Histogram::RecalulateHeight(int skipFirst) {
  maxStdDev_ = 1;
  minStdDev_ = ceiling_;
  const int count = length_ - skipFirst;
  if (count <= 0) return;

  float lowest = std::numeric_limits<float>::max();
  float highest = std::numeric_limits<float>::lowest();
  float mean = 0;
  float stdev = 0;
  for (int age = 0; age < count; ++age) {
    const Sample& sample = At(age);
    lowest = std::min(lowest, sample.Mean);
    highest = std::max(highest, sample.Mean);
    mean += sample.Mean / static_cast<float>(count);
    stdev += sample.StdDev / static_cast<float>(count);
    if (sample.StdDev > maxStdDev_) {
      maxStdDev_ = sample.StdDev;
    } else if (sample.StdDev < minStdDev_) {
      minStdDev_ = sample.StdDev;
    }
  }

  constexpr float kRestless = 2;  // from such a spread on, single samples may lie outside
  if (stdev > kRestless) {
    lowest = std::max(lowest, mean - 3 * stdev);
    highest = std::min(highest, mean + 3 * stdev);
  }
  constexpr float kFlat = 1.5f;
  const bool fits =
      floor_ <= lowest && highest <= ceiling_ && lowest - stdev <= floor_ && ceiling_ <= highest + stdev;
  if (highest - lowest < kFlat) {
    floor_ = mean - 1;
    ceiling_ = mean + 1;
  } else if (!fits) {
    const float half = (highest - lowest) * 0.6f;
    floor_ = mean - half;
    ceiling_ = mean + half;
  }
  if (lastSample_ < floor_) {
    floor_ = lastSample_ - (stdev + 1);
  } else if (lastSample_ > ceiling_) {
    ceiling_ = lastSample_ + stdev + 1;
  }
}

}  // namespace core
