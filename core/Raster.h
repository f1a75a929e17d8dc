#pragma once

#include <array>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <iterator>

namespace core {

// Lines and circles as the points of a grid, each beside the one before it. Only a line that runs exactly
// along a diagonal goes from corner to corner. The points are found while one walks over them:
//
//   for (const glm::ivec2& point : Raster::Line({0, 0}, {5, 2})) ...
class Raster {
 public:
  class LineDrawer;
  class CircleDrawer;
  class QuadDrawer;

  // The same points, in the other order, from b to a. Without a length there are none. What lies between two
  // points of the grid is cut off toward zero.
  static LineDrawer Line(const glm::ivec2& a, const glm::ivec2& b);
  static LineDrawer Line(const glm::vec2& start, const glm::vec2& direction, float distance);
  // The radius is rounded, up from 0.65 on; a circle of radius 0 has no points. A centre between two points
  // of the grid goes to the lower one.
  static CircleDrawer Circle(const glm::ivec2& center, float radius);
  static CircleDrawer Circle(const glm::vec2& center, float radius);
  // Through a point. Here the centre is cut off toward zero.
  static CircleDrawer Circle(const glm::ivec2& center, const glm::ivec2& point);
  static CircleDrawer Circle(const glm::vec2& center, const glm::vec2& point);
  // Its four sides; each corner stands there twice.
  static QuadDrawer Quad(const glm::vec2& p0, const glm::vec2& p1, const glm::vec2& p2, const glm::vec2& p3);

 private:
  // Lets a drawer be walked over: from its start, whatever it has drawn itself, and as often as one likes.
  template <class Drawer>
  class Walk {
   public:
    class Iterator {
     public:
      using value_type = glm::ivec2;
      using difference_type = std::ptrdiff_t;

      explicit Iterator(const Drawer& drawer) : drawer_(drawer) {
        drawer_.Reset();
        ++*this;
      }
      glm::ivec2 operator*() const { return drawer_.Current(); }
      Iterator& operator++() {
        isOver_ = !drawer_.Advance();
        return *this;
      }
      void operator++(int) { ++*this; }
      bool operator==(std::default_sentinel_t) const { return isOver_; }

     private:
      Drawer drawer_;
      bool isOver_ = false;
    };

    Iterator begin() const { return Iterator(static_cast<const Drawer&>(*this)); }
    std::default_sentinel_t end() const { return {}; }
  };
};

// Advance() goes on to the next point, the first time to the first one, and is false when there is none.
class Raster::LineDrawer : public Walk<LineDrawer> {
 public:
  static constexpr float D = 1;            // what a straight step costs
  static constexpr float D2 = 1.4142135f;  // and a diagonal one

  // Its lines end where they would leave this area, to which the greatest x and y don't belong; those that
  // start outside have no points. An area without a width is no limit.
  static LineDrawer WithBounds(int xmin, int ymin, int xmax, int ymax);
  LineDrawer Prepare(const glm::ivec2& a, const glm::ivec2& b);
  LineDrawer Prepare(const glm::vec2& start, const glm::vec2& direction, float distance) {
    return Prepare(glm::ivec2(start), glm::ivec2(start + direction * distance));
  }

  bool Advance();
  void Reset();
  const glm::ivec2& Current() const { return current_; }
  const glm::ivec2& Start() const { return start_; }
  int Count() const { return count_; }

  // From the start to the current point.
  float EuclideanDistance() const;
  float ManhattanDistance() const;
  float DiagonalDistance() const;
  float ChebychevDistance() const;

 private:
  bool HasBounds() const { return least_.x < beyond_.x; }
  glm::ivec2 Bounded(const glm::ivec2& point) const;
  glm::vec2 Away() const { return glm::abs(current_ - start_); }

  glm::ivec2 start_{0};
  glm::ivec2 end_{0};
  glm::ivec2 least_{0};
  glm::ivec2 beyond_{0};
  glm::ivec2 current_{0};
  int stepsLeft_ = 0;
  int error_ = 0;
  int count_ = 0;
};

class Raster::CircleDrawer : public Walk<CircleDrawer> {
 public:
  CircleDrawer Prepare(const glm::ivec2& center, float radius);

  bool Advance();
  void Reset();
  glm::ivec2 Current() const;
  const glm::ivec2& Center() const { return center_; }
  int Count() const { return count_; }

 private:
  void EnterEighth(int eighth);

  glm::ivec2 center_{0};
  int radius_ = 0;
  int eighth_ = 0;
  glm::ivec2 at_{0};  // along the axis where the eighth begins, and across it
  int error_ = 0;
  int count_ = 0;
};

class Raster::QuadDrawer : public Walk<QuadDrawer> {
 public:
  explicit QuadDrawer(const std::array<glm::ivec2, 4>& corners) : corners_(corners) { Reset(); }

  bool Advance();
  void Reset() { EnterSide(0); }
  const glm::ivec2& Current() const { return line_.Current(); }

 private:
  void EnterSide(size_t side);

  std::array<glm::ivec2, 4> corners_;
  size_t side_ = 0;
  LineDrawer line_;
};

}  // namespace core
