/*
 * Samples a set of named counters at each Update and writes their figures as text. AddRecorder
 * pairs a recorder with its Statistics, Update passes on the value of the last recorded frame, and
 * the string methods read what has gathered, in units fit for display.
 */
#include "core/performance/ProfileRecorderTracker.h"

#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace core {

void ProfileRecorderTracker::Statistics::Record(double value) {
  overall_.Record(value);
  // The oldest value makes room first, so latest_ stays within window_, which is at least 1.
  if (latest_.size() == window_) latest_.erase(latest_.begin());
  latest_.push_back(value);
}

std::string ProfileRecorderTracker::Statistics::DisplayString() const {
  // Average and maximum cover everything recorded so far, while the spread is taken from latest_.
  const auto [average, maximum, spread] = overall_.DisplayNumericsConversion(unit_, latest_);
  return engine::Format("{0},{1},{2},{3},0,0,0", SampleStats::ConvertNumericForDisplay(unit_, LastSample()),
                        average, maximum, spread);
}

std::string ProfileRecorderTracker::Statistics::ToString() const {
  const auto [average, maximum, spread] = overall_.DisplayNumericsConversion(unit_, latest_);
  return engine::Format("{0}|{1}|{2}|0|0|0", average, maximum, spread);
}

void ProfileRecorderTracker::AddRecorder(const std::string& profilerName, const std::string& category,
                                         int sampleCount) {
  // The name alone decides: the same name under another category is ignored too.
  if (activeRecorders_.Contains(profilerName)) return;
  auto recorder = std::make_unique<ProfilerRecorder>(category, profilerName);
  // The unit is read before the recorder is moved away below.
  const Statistics statistics(sampleCount, recorder->Unit());
  activeRecorders_[profilerName] =
      std::make_shared<StatRecorder>(StatRecorder{std::move(recorder), statistics});
}

void ProfileRecorderTracker::Update() {
  for (const auto& [name, active] : activeRecorders_) {
    if (active->recorder->IsValid()) {
      active->statistics.Record(static_cast<double>(active->recorder->LastValue()));
    } else {
      // An unknown counter keeps its entry, so it still appears in the texts, with zeros.
      Tonsole::ErrorOnce("Invalid Release Profiler: " + name);
    }
  }
}

std::string ProfileRecorderTracker::DisplayStrings() const {
  std::string lines;
  for (const auto& [name, active] : activeRecorders_) {
    lines += name + ": " + active->statistics.DisplayString() + "\n";
  }
  return lines;
}

std::string ProfileRecorderTracker::ToString() const {
  std::vector<std::string> all;
  for (const auto& [name, active] : activeRecorders_) all.push_back(active->statistics.ToString());
  return engine::Join(all, ",");
}

}  // namespace core
