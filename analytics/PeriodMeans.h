#pragma once

#include <vector>

namespace analytics {

// The means of the last periods, out of what was measured in each frame.
class PeriodMeans {
 public:
  PeriodMeans(double periodSeconds, size_t most) : period_(periodSeconds), most_(most) {}

  void Add(float value, float seconds);

  struct Figures {
    float mean = 0;
    float min = 0;
    float max = 0;
  };
  // Zeros before the first period is over.
  Figures Sum() const;
  bool IsEmpty() const { return means_.empty(); }

 private:
  double period_;
  size_t most_;
  std::vector<float> means_;  // a ring once it is full
  size_t next_ = 0;
  double sum_ = 0;
  double elapsed_ = 0;
  int count_ = 0;
};

}  // namespace analytics
