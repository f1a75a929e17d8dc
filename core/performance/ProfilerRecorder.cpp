/*
 * Reads counters at the end of every frame and keeps the latest values in a ring for each
 * recorder. The shared state hooks into two parts of the frame: BeginFrame takes the time,
 * EndFrame works out the duration and then calls RecordFrame on the registered recorders.
 * Recorders enter and leave that list in their constructor and destructor.
 */
#include "core/performance/ProfilerRecorder.h"

#include <chrono>

#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"

namespace core {
namespace {

using FrameClock = std::chrono::steady_clock;

void BeginFrame();
void EndFrame();

struct State {
  State() {
    engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&BeginFrame>();
    engine::Frame::On(engine::FramePart::Overlay) += engine::Callback<>::To<&EndFrame>();
  }

  // Has a value from the start, so an EndFrame that comes before any BeginFrame still measures
  // from a sensible moment.
  FrameClock::time_point frameStart = FrameClock::now();
  int64_t frameNanoseconds = 0;
  std::vector<ProfilerRecorder*> recorders;
};
engine::PerRun<State> state;

void BeginFrame() {
  state->frameStart = FrameClock::now();
}

void EndFrame() {
  // Set before the recorders are called, or "PlayerLoop" would be written one frame late.
  state->frameNanoseconds = std::chrono::nanoseconds(FrameClock::now() - state->frameStart).count();
  for (ProfilerRecorder* recorder : state->recorders) recorder->RecordFrame();
}

int64_t TellFrameTime() {
  return state->frameNanoseconds;
}

int64_t TellNothing() {
  return 0;
}

}  // namespace

struct ProfilerRecorder::Counter {
  std::string_view category;
  std::string_view name;
  ProfilerUnit unit;
  int64_t (*tell)();
};

const ProfilerRecorder::Counter* ProfilerRecorder::Find(std::string_view category, std::string_view name) {
  static constexpr Counter kCounters[] = {
      {"Memory", "System Used Memory", ProfilerUnit::Bytes, &engine::Device::UsedMemory},
      {"Memory", "Total Reserved Memory", ProfilerUnit::Bytes, &engine::Device::ReservedMemory},
      {"Memory", "GC Reserved Memory", ProfilerUnit::Bytes, &engine::Device::ReservedMemory},
      {"Memory", "GC Used Memory", ProfilerUnit::Bytes, &engine::Device::UsedMemory},
      {"GC", "GC.Collect", ProfilerUnit::TimeNanoseconds, &TellNothing},
      {"Scripts", "PlayerLoop", ProfilerUnit::TimeNanoseconds, &TellFrameTime},
  };
  for (const Counter& counter : kCounters) {
    // Category and name must both match exactly; a miss gives null, which makes the recorder
    // invalid.
    if (counter.category == category && counter.name == name) return &counter;
  }
  return nullptr;
}

ProfilerRecorder::ProfilerRecorder(std::string_view category, std::string_view counter, int capacity)
    : counter_(Find(category, counter)), capacity_(static_cast<size_t>(std::max(capacity, 1))) {
  samples_.reserve(capacity_);
  // The list holds the bare address, so the destructor must take it out before the next EndFrame
  // calls it.
  state->recorders.push_back(this);
  Start();
}

ProfilerRecorder::~ProfilerRecorder() {
  std::erase(state->recorders, this);
}

ProfilerUnit ProfilerRecorder::Unit() const {
  return IsValid() ? counter_->unit : ProfilerUnit::Undefined;
}

void ProfilerRecorder::Reset() {
  Stop();
  samples_.clear();
  // Must go back together with the samples, since At assumes that filling starts at index 0.
  next_ = 0;
}

const ProfilerRecorder::Sample& ProfilerRecorder::At(int age) const {
  static constexpr Sample kNothing{0, 0};
  if (samples_.empty()) return kNothing;
  // next_ is one past the newest. With a capacity of 3 and the values 10, 20, 30, 40 the ring
  // holds 40, 20, 30 and next_ is 1: age 0 gives (1 + 3 - 1) % 3 = 0, so 40, and age 2 gives index
  // 1, so 20. Age must be from 0 to Count() - 1.
  return samples_[(next_ + samples_.size() - 1 - static_cast<size_t>(age)) % samples_.size()];
}

int64_t ProfilerRecorder::CurrentValue() const {
  return IsValid() ? counter_->tell() : 0;
}

void ProfilerRecorder::RecordFrame() {
  // A stopped recorder stays in the list and keeps its samples, but adds none.
  if (!isRunning_) return;
  const Sample sample{CurrentValue()};
  if (samples_.size() < capacity_) {
    samples_.push_back(sample);
  } else {
    samples_[next_] = sample;
  }
  next_ = (next_ + 1) % capacity_;
}

}  // namespace core
