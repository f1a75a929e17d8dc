#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/walk/Footprint.h"

namespace engine {

// Finds what lies near a place among many things on the ground. It is filled anew whenever they have moved,
// which costs little and keeps its memory.
//
//   grid.Clear();
//   for (...) grid.Add(box, index);
//   grid.Sort();
//   grid.Visit(place, [&](int index) {...});
class GroundGrid {
 public:
  explicit GroundGrid(float cellSize) : perCell_(1 / cellSize) {}

  void Clear() { unsorted_.clear(); }
  void Add(const GroundBox& box, int item);
  void Sort();

  // Everything whose box touches the cell that the point lies in, in the order in which it was added.
  template <class Visitor>
  void Visit(const glm::vec2& point, const Visitor& visit) const {
    const Cell cell = CellOf(point);
    const uint32_t bucket = BucketOf(cell);
    for (uint32_t i = starts_[bucket]; i < starts_[bucket + 1]; ++i) {
      if (entries_[i].cell == cell) visit(entries_[i].item);
    }
  }

 private:
  struct Cell {
    int32_t x;
    int32_t z;
    bool operator==(const Cell&) const = default;
  };
  struct Entry {
    Cell cell;
    int item;
  };
  static constexpr uint32_t kBuckets = 256;

  Cell CellOf(const glm::vec2& point) const {
    return {static_cast<int32_t>(std::floor(point.x * perCell_)),
            static_cast<int32_t>(std::floor(point.y * perCell_))};
  }
  // Neighbours in a row lie in neighbouring buckets.
  static uint32_t BucketOf(const Cell& cell) {
    return (static_cast<uint32_t>(cell.x) + static_cast<uint32_t>(cell.z) * 37) % kBuckets;
  }

  float perCell_;
  std::vector<Entry> unsorted_;
  std::vector<Entry> entries_;
  std::array<uint32_t, kBuckets + 1> starts_{};
};

}  // namespace engine
