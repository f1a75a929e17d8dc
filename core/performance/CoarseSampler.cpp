/*
 * Samples a profiler counter in batches and keeps running figures instead of the samples. Setup()
 * creates the recorder, after which Step(), called once a frame, passes through IsDue() to
 * Advance(); that starts the recorder or hands a full batch to Process(), and Take() adds the
 * result to the figures.
 */
#include "core/performance/CoarseSampler.h"

#include "engine/base/Device.h"

namespace core {
namespace {

CoarseSampler Describe(const char* category, const char* stat, int batchSize,
                       CoarseSampler::EnableLevel enabledIn) {
  CoarseSampler sampler;
  sampler.Category = category;
  sampler.Stat = stat;
  sampler.BatchSize = batchSize;
  sampler.EnabledIn = enabledIn;
  return sampler;
}

}  // namespace

CoarseSampler CoarseSampler::SystemRAM() {
  return Describe("Memory", "System Used Memory", DEFAULT_BATCH_SIZE, EnableLevel::ReleaseBuild);
}
CoarseSampler CoarseSampler::ManagedRAM() {
  return Describe("Memory", "GC Reserved Memory", DEFAULT_BATCH_SIZE, EnableLevel::DebugBuild);
}
CoarseSampler CoarseSampler::ManagedGCTime() {
  return Describe("GC", "GC.Collect", 60, EnableLevel::DebugBuild);
}

bool CoarseSampler::ShouldSkip(EnableLevel level) {
  const engine::Device& device = engine::Device::Current();
  // The levels are ordered, and Disabled is below them all. DebugBuild, 2, runs in the editor and
  // in development builds, but is skipped in a release, which needs 3.
  if (device.isEditor) return level < EnableLevel::Editor;
  if (device.isDevelopmentBuild) return level < EnableLevel::DebugBuild;
  return level < EnableLevel::ReleaseBuild;
}

bool CoarseSampler::Setup() {
  if (Category.empty() || Stat.empty() || BatchSize <= 0 || ShouldSkip(EnabledIn)) return false;
  // Figures start from nothing with the new recorder. A refused setup returns earlier and leaves
  // the old one running.
  Dispose();
  recorder_ = std::make_shared<ProfilerRecorder>(Category, Stat, BatchSize);
  return true;
}

void CoarseSampler::Dispose() {
  recorder_.reset();
  rest_.reset();
  sum_ = last_ = deviations_ = max_ = min_ = 0;
  count_ = 0;
}

bool CoarseSampler::IsDue() {
  // With less than two ticks to rest, each call is due. Otherwise the first call starts a rest,
  // later ones wait for its end, and the next call after that starts another.
  if (RestInterval.Ticks() < 2) return true;
  if (!rest_) rest_ = RestInterval.Yield();
  if (!rest_->IsOver()) return false;
  rest_.reset();
  return true;
}

void CoarseSampler::Advance() {
  if (!recorder_->IsRunning()) {
    recorder_->Start();
  } else if (recorder_->Count() >= BatchSize) {
    Process();
    recorder_->Reset();
  }
}

void CoarseSampler::Process() {
  if (BatchSize == 1) {
    Take(static_cast<double>(std::max(recorder_->LastValue(), recorder_->CurrentValue())));
    return;
  }
  last_ = 0;
  int64_t count = 0;
  for (int age = 0; age < recorder_->Count(); ++age) {
    last_ += static_cast<double>(recorder_->At(age).value);
    count += recorder_->At(age).count;
  }
  // Divides by the counts and not by the frames: values 10 and 20 with counts 2 and 3 give 30 / 5
  // = 6.
  if (count > 0) Take(last_ / static_cast<double>(count));
}

void CoarseSampler::Take(double value) {
  // Measured against the mean of what came before.
  const double deviation = HasSamples() ? Mean() - value : 0;
  // The first value sets both bounds; compared with the initial 0, the minimum of positive values
  // would stay 0.
  min_ = HasSamples() ? std::min(min_, value) : value;
  max_ = HasSamples() ? std::max(max_, value) : value;
  last_ = value;
  sum_ += value;
  // The mean moves with the samples: 2, 4 and 6 deviate by 0, 2 and 3, which adds up to 13.
  deviations_ += deviation * deviation;
  ++count_;
}

CoarseSampler::Figures CoarseSampler::Report(double div) const {
  // Without samples all figures are 0, and nothing is divided by a count of 0.
  if (!HasSamples()) return {};
  return {.max = max_ / div,
          .min = min_ / div,
          .mean = Mean() / div,
          .stdev = std::sqrt(deviations_ / static_cast<double>(count_)) / div};
}

}  // namespace core
