#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace core {

// What a counter counts, and so how people want to read it.
enum class ProfilerUnit : int32_t { Undefined, TimeNanoseconds, Bytes, Count, Percent };

// Writes down one of the program's counters once a frame, and keeps the latest ones.
//
//   "Memory"    "System Used Memory"      what the program takes up
//               "Total Reserved Memory"   what it may write to, used or not
//               "GC Reserved Memory", "GC Used Memory"   the heap
//   "GC"        "GC.Collect"              nothing collects garbage here, so it stays at 0
//   "Scripts"   "PlayerLoop"              what a frame takes
class ProfilerRecorder {
 public:
  struct Sample {
    int64_t value = 0;
    int64_t count = 1;  // how often it happened within the frame
  };

  // Begins at once.
  ProfilerRecorder(std::string_view category, std::string_view counter, int capacity = 1);
  ~ProfilerRecorder();
  ProfilerRecorder(const ProfilerRecorder&) = delete;
  ProfilerRecorder& operator=(const ProfilerRecorder&) = delete;

  // False when there is no such counter.
  bool IsValid() const { return counter_ != nullptr; }
  ProfilerUnit Unit() const;

  void Start() { isRunning_ = IsValid(); }
  void Stop() { isRunning_ = false; }
  // Stops and forgets.
  void Reset();
  bool IsRunning() const { return isRunning_; }

  int Count() const { return static_cast<int>(samples_.size()); }
  // The newest is 0. Before the first one all are empty.
  const Sample& At(int age) const;
  int64_t LastValue() const { return At(0).value; }
  // As it is in this moment.
  int64_t CurrentValue() const;

  // At the end of each frame, by itself.
  void RecordFrame();

 private:
  struct Counter;

  static const Counter* Find(std::string_view category, std::string_view name);

  const Counter* counter_;
  size_t capacity_;
  std::vector<Sample> samples_;  // a ring once it is full
  size_t next_ = 0;
  bool isRunning_ = false;
};

}  // namespace core
