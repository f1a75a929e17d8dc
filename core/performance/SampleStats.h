#pragma once

#include <span>

#include "core/performance/ProfilerRecorder.h"

namespace core {

// Running figures over the values of one counter.
class SampleStats {
 public:
  void Record(double value);
  double Average() const;
  // Over the latest values only, which somebody else keeps.
  static double Stdev(std::span<const double> latest);

  struct Shown {
    int average;
    int maximum;
    int spread;  // a thousand times finer than the others for times and bytes
  };
  Shown DisplayNumericsConversion(ProfilerUnit unit, std::span<const double> latest) const;
  // In milliseconds, megabytes or percent.
  static int ConvertNumericForDisplay(ProfilerUnit unit, double value);

 private:
  int sampleCount_ = 0;
  double max_ = 0;
  double sum_ = 0;
};

}  // namespace core
