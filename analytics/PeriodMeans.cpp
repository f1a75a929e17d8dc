/*
 * Averages per-frame values over periods and keeps the latest means in a ring, which Sum()
 * condenses.
 */
#include "analytics/PeriodMeans.h"

#include <algorithm>
#include <numeric>

namespace analytics {

void PeriodMeans::Add(float value, float seconds) {
  sum_ += value;
  elapsed_ += seconds;
  ++count_;
  if (elapsed_ < period_) return;
  const auto mean = static_cast<float>(sum_ / count_);
  if (means_.size() < most_) {
    means_.push_back(mean);
  } else {
    // Once full, next_ is the oldest mean: with most_ = 3, the fourth goes to slot 0.
    means_[next_] = mean;
    next_ = (next_ + 1) % most_;
  }
  sum_ = elapsed_ = 0;
  count_ = 0;
}

PeriodMeans::Figures PeriodMeans::Sum() const {
  if (IsEmpty()) return {};
  const auto [least, most] = std::ranges::minmax(means_);
  return {std::reduce(means_.begin(), means_.end()) / static_cast<float>(means_.size()), least, most};
}

}  // namespace analytics
