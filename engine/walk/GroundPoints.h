#pragma once

#include <algorithm>
#include <compare>
#include <vector>

#include "engine/walk/Footprint.h"

namespace engine {

// Finds which of some points on the ground lie near a place. They are few and move all the time, so that a
// sorted list is quicker than a `GroundGrid`.
//
//   points.Clear();
//   for (...) points.Add(place);
//   points.Sort();
//   points.Visit(box, [&](int index) {...});
class GroundPoints {
 public:
  explicit GroundPoints(float cellSize) : perCell_(1 / cellSize) {}

  void Clear() { points_.clear(); }
  void Add(const glm::vec2& point) { points_.push_back({CellOf(point), static_cast<int>(points_.size())}); }
  void Sort() { std::ranges::sort(points_); }

  // Every point whose cell touches the box, cell by cell, by the order in which they were added.
  template <class Visitor>
  void Visit(const GroundBox& box, const Visitor& visit) const {
    const Cell from = CellOf(box.from);
    const Cell to = CellOf(box.to);
    for (auto each = std::ranges::lower_bound(points_, Point{from, 0});
         each != points_.end() && each->cell <= to; ++each) {
      if (each->cell.x >= from.x && each->cell.x <= to.x) visit(each->index);
    }
  }

 private:
  struct Cell {
    int32_t z;
    int32_t x;
    auto operator<=>(const Cell&) const = default;
  };
  struct Point {
    Cell cell;
    int index;
    auto operator<=>(const Point&) const = default;
  };

  Cell CellOf(const glm::vec2& point) const {
    return {static_cast<int32_t>(std::floor(point.y * perCell_)),
            static_cast<int32_t>(std::floor(point.x * perCell_))};
  }

  float perCell_;
  std::vector<Point> points_;
};

}  // namespace engine
