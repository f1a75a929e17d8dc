/*
 * Sorts entries by bucket in linear time, by counting them first, and keeps the order of adding
 * within each bucket.
 */
#include "engine/walk/GroundGrid.h"

namespace engine {

void GroundGrid::Add(const GroundBox& box, int item) {
  const Cell from = CellOf(box.from);
  const Cell to = CellOf(box.to);
  for (Cell cell = from; cell.z <= to.z; ++cell.z) {
    for (cell.x = from.x; cell.x <= to.x; ++cell.x) unsorted_.push_back({cell, item});
  }
}

void GroundGrid::Sort() {
  starts_.fill(0);
  // Counted one place further on, so that after summing, starts_[b] is where bucket b begins.
  for (const Entry& entry : unsorted_) ++starts_[BucketOf(entry.cell) + 1];
  for (uint32_t i = 0; i < kBuckets; ++i) starts_[i + 1] += starts_[i];
  entries_.resize(unsorted_.size());
  std::array<uint32_t, kBuckets + 1> next = starts_;
  for (const Entry& entry : unsorted_) entries_[next[BucketOf(entry.cell)]++] = entry;
}

}  // namespace engine
