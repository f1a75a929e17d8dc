/*
 * Finds the points of lines, circles and quads one at a time, with integer steps and a running
 * error instead of a stored list. The factory functions bring their arguments onto the grid and
 * prepare a drawer; Prepare ends in Reset, and from there each Advance moves to the next point,
 * which Current then gives. A quad drawer owns one line drawer and prepares it anew for side after
 * side.
 */
#include "core/Raster.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace core {

Raster::LineDrawer Raster::Line(const glm::ivec2& a, const glm::ivec2& b) {
  return LineDrawer().Prepare(a, b);
}
Raster::LineDrawer Raster::Line(const glm::vec2& start, const glm::vec2& direction, float distance) {
  return LineDrawer().Prepare(start, direction, distance);
}

Raster::CircleDrawer Raster::Circle(const glm::ivec2& center, float radius) {
  return CircleDrawer().Prepare(center, radius);
}
Raster::CircleDrawer Raster::Circle(const glm::vec2& center, float radius) {
  return Circle(glm::ivec2(glm::floor(center)), radius);
}
Raster::CircleDrawer Raster::Circle(const glm::ivec2& center, const glm::ivec2& point) {
  return Circle(center, glm::distance(glm::vec2(center), glm::vec2(point)));
}
Raster::CircleDrawer Raster::Circle(const glm::vec2& center, const glm::vec2& point) {
  return Circle(glm::ivec2(center), glm::distance(center, point));
}

Raster::QuadDrawer Raster::Quad(const glm::vec2& p0, const glm::vec2& p1, const glm::vec2& p2,
                                const glm::vec2& p3) {
  return QuadDrawer({glm::ivec2(p0), glm::ivec2(p1), glm::ivec2(p2), glm::ivec2(p3)});
}

// ---- lines

Raster::LineDrawer Raster::LineDrawer::WithBounds(int xmin, int ymin, int xmax, int ymax) {
  LineDrawer drawer;
  // The corners may come in either order, as they are sorted here.
  drawer.least_ = {std::min(xmin, xmax), std::min(ymin, ymax)};
  drawer.beyond_ = {std::max(xmin, xmax), std::max(ymin, ymax)};
  return drawer;
}

Raster::LineDrawer Raster::LineDrawer::Prepare(const glm::ivec2& a, const glm::ivec2& b) {
  start_ = a;
  end_ = b;
  Reset();
  return *this;
}

void Raster::LineDrawer::Reset() {
  const glm::ivec2 length = glm::abs(end_ - start_);
  const bool startsInside = Bounded(start_) == start_;
  current_ = startsInside ? start_ : least_;
  // A start outside leaves no steps, so Advance fails at once. An exact diagonal moves both ways
  // in one step; otherwise each step goes one way, so (0, 0) to (5, 2) takes 5 + 2 = 7 steps and
  // has 8 points.
  stepsLeft_ = !startsInside ? 0 : length.x == length.y ? length.x : length.x + length.y;
  error_ = length.x - length.y;
  count_ = 0;
}

glm::ivec2 Raster::LineDrawer::Bounded(const glm::ivec2& point) const {
  return HasBounds() ? glm::clamp(point, least_, beyond_ - 1) : point;
}

bool Raster::LineDrawer::Advance() {
  if (stepsLeft_ == 0) return false;
  // The start is a point too and costs no step, which is why there is one more point than steps.
  if (count_++ == 0) return true;
  const glm::ivec2 length = glm::abs(end_ - start_);
  glm::ivec2 step(end_.x >= start_.x ? 1 : -1, end_.y >= start_.y ? 1 : -1);
  if (length.x != length.y) {
    // When both ways are as good, the line back has to take the other one.
    const bool takesXWhenEven = (length.x != 0 ? step.x : step.y) > 0;
    // The sign of error_ tells which way the line leaves the current cell first. From (0, 0) to
    // (3, 1) it goes 2, then 0 at (1, 0); with x rising, x is taken again, to (2, 0). On the way
    // back the tie comes at (2, 1), and y is taken, again to (2, 0).
    const bool alongX = error_ > 0 || (error_ == 0 && takesXWhenEven);
    error_ += alongX ? -2 * length.y : 2 * length.x;
    (alongX ? step.y : step.x) = 0;
  }
  --stepsLeft_;
  const glm::ivec2 next = current_ + step;
  current_ = Bounded(next);
  if (current_ == next) return true;
  stepsLeft_ = 0;
  // The point outside was counted above but isn't given out.
  --count_;
  return false;
}

float Raster::LineDrawer::EuclideanDistance() const {
  return glm::length(Away());
}
float Raster::LineDrawer::ManhattanDistance() const {
  return Away().x + Away().y;
}
float Raster::LineDrawer::DiagonalDistance() const {
  const glm::vec2 away = Away();
  return D * std::abs(away.x - away.y) + D2 * std::min(away.x, away.y);
}
float Raster::LineDrawer::ChebychevDistance() const {
  return std::max(Away().x, Away().y);
}

// ---- circles

Raster::CircleDrawer Raster::CircleDrawer::Prepare(const glm::ivec2& center, float radius) {
  center_ = center;
  // Cuts off after adding 0.35: 1.6 becomes 1, 1.7 becomes 2. A negative radius counts like a
  // positive one.
  radius_ = static_cast<int>(std::abs(radius) + 0.35f);
  Reset();
  return *this;
}

void Raster::CircleDrawer::Reset() {
  count_ = 0;
  EnterEighth(0);
}

void Raster::CircleDrawer::EnterEighth(int eighth) {
  eighth_ = eighth;
  // Each eighth starts afresh on its axis, with at_.x falling and at_.y rising until they meet on
  // the diagonal.
  at_ = {radius_, 0};
  error_ = -radius_;
}

// Eighth by eighth, each from an axis to the diagonal. In turns one has the point on the diagonal, and the
// next one that on the axis.
bool Raster::CircleDrawer::Advance() {
  while (radius_ > 0 && eighth_ < 8) {
    if (error_ < 0) {
      error_ += 3 + 2 * at_.y;
      ++at_.y;
    } else {
      error_ += 3 - 2 * at_.x;
      --at_.x;
    }
    // Taken before EnterEighth changes eighth_. Leaving an even eighth gives out the axis point of
    // the next; leaving an odd one gives nothing and loops on, as that diagonal point belongs to
    // the following eighth. So the point (radius, 0) from the center comes on entering the last
    // eighth, not at the start.
    const bool hasDiagonal = eighth_ % 2 == 0;
    const bool isInside = at_.x > at_.y || (at_.x == at_.y && hasDiagonal);
    if (!isInside) EnterEighth(eighth_ + 1);
    if (isInside || (eighth_ < 8 && hasDiagonal)) {
      ++count_;
      return true;
    }
  }
  return false;
}

glm::ivec2 Raster::CircleDrawer::Current() const {
  struct Directions {
    glm::ivec2 along, across;
  };
  constexpr Directions kEighths[] = {
      {{1, 0}, {0, 1}},   {{0, 1}, {1, 0}},   {{0, 1}, {-1, 0}}, {{-1, 0}, {0, 1}},
      {{-1, 0}, {0, -1}}, {{0, -1}, {-1, 0}}, {{0, -1}, {1, 0}}, {{1, 0}, {0, -1}},
  };
  // After the last eighth eighth_ is 8, which would lie beyond the table.
  const auto& [along, across] = kEighths[std::min(eighth_, 7)];
  return center_ + along * at_.x + across * at_.y;
}

// ---- four lines

void Raster::QuadDrawer::EnterSide(size_t side) {
  side_ = side;
  // The remainder leads the last side back to the first corner.
  line_.Prepare(corners_[side], corners_[(side + 1) % corners_.size()]);
}

bool Raster::QuadDrawer::Advance() {
  // A loop, since a side whose ends coincide has no points and several such sides may follow each
  // other.
  while (!line_.Advance()) {
    if (side_ + 1 == corners_.size()) return false;
    EnterSide(side_ + 1);
  }
  return true;
}

}  // namespace core
