/*
 * Turns the values of one counter into an average, a maximum and a spread, rounded to whole
 * numbers for display. Record keeps running figures over all values, while the spread is worked
 * out afresh from the latest ones that the caller passes in.
 */
#include "core/performance/SampleStats.h"

#include <algorithm>
#include <cmath>

namespace core {

void SampleStats::Record(double value) {
  ++sampleCount_;
  max_ = std::max(max_, value);
  sum_ += value;
}

double SampleStats::Average() const {
  return sampleCount_ < 1 ? 0 : sum_ / sampleCount_;
}

double SampleStats::Stdev(std::span<const double> latest) {
  if (latest.size() < 2) return 0;
  const auto count = static_cast<double>(latest.size());
  double mean = 0;
  for (const double value : latest) mean += value / count;
  double squares = 0;
  for (const double value : latest) squares += (value - mean) * (value - mean);
  // Divides by one less than the count: 2 and 4 have the mean 3 and the squares 2, which gives
  // about 1.41.
  return std::sqrt(squares / (count - 1));
}

int SampleStats::ConvertNumericForDisplay(ProfilerUnit unit, double value) {
  constexpr double kMillion = 1e6;
  const auto round = [](double shown) { return static_cast<int>(shown + 0.5); };
  switch (unit) {
    case ProfilerUnit::TimeNanoseconds:
    case ProfilerUnit::Bytes: return round(value / kMillion);
    case ProfilerUnit::Count: return round(value);
    case ProfilerUnit::Percent: return round(value * 100);
    default: return 0;
  }
}

SampleStats::Shown SampleStats::DisplayNumericsConversion(ProfilerUnit unit,
                                                          std::span<const double> latest) const {
  // A spread of 250,000 ns would round to 0 ms; a thousand times finer it shows as 250.
  constexpr double kFiner = 1000;
  const bool isFine = unit == ProfilerUnit::TimeNanoseconds || unit == ProfilerUnit::Bytes;
  return {ConvertNumericForDisplay(unit, Average()), ConvertNumericForDisplay(unit, max_),
          ConvertNumericForDisplay(unit, Stdev(latest) * (isFine ? kFiner : 1))};
}

}  // namespace core
