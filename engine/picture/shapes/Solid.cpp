#include "engine/picture/shapes/Solid.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace engine {
namespace {

constexpr float kQuarter = glm::half_pi<float>();
constexpr float kShadowTolerance = 0.05f;  // from here on nobody sees how the surface bends

// Into how many straight pieces a quarter of a circle is cut.
int QuarterSteps(float radius, float tolerance, int most = 8) {
  for (int steps = 1; steps < most; ++steps) {
    if (radius * (1 - std::cos(kQuarter / 2 / static_cast<float>(steps))) <= tolerance) return steps;
  }
  return most;
}

int CircleSteps(float radius, float tolerance) {
  const float open = glm::clamp(1 - tolerance / std::max(radius, 1e-4f), -1.0f, 1.0f);
  return std::clamp(static_cast<int>(std::ceil(glm::pi<float>() / std::acos(open))), 5, 28);
}

glm::vec2 Outward(const glm::vec2& from, const glm::vec2& to) {
  const glm::vec2 along = to - from;
  const float length = glm::length(along);
  return length < 1e-6f ? glm::vec2(0) : glm::vec2(along.y, -along.x) / length;
}

glm::vec2 Normalized(const glm::vec2& direction) {
  const float length = glm::length(direction);
  return length < 1e-6f ? glm::vec2(0, 1) : direction / length;
}

// A curve through the points, the same number of steps between any two.
template <class Point>
std::vector<Point> Smooth(const std::vector<Point>& points, bool isClosed, int steps) {
  const int count = static_cast<int>(points.size());
  const auto at = [&](int i) {
    return points[static_cast<size_t>(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))];
  };
  std::vector<Point> curve;
  for (int i = 0; i < (isClosed ? count : count - 1); ++i) {
    const Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
    for (int step = 0; step < steps; ++step) {
      const float t = static_cast<float>(step) / static_cast<float>(steps);
      curve.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                              (3.0f * b - a - 3.0f * c + d) * t * t * t));
    }
  }
  if (!isClosed) curve.push_back(points.back());
  return curve;
}

template <class Point>
float DistanceToLine(const Point& point, const Point& from, const Point& to) {
  const Point along = to - from;
  const float length = glm::dot(along, along);
  const float part = length > 0 ? glm::clamp(glm::dot(point - from, along) / length, 0.0f, 1.0f) : 0;
  return glm::distance(point, from + along * part);
}

// Marks those of a line's points without which it would be off by more than the tolerance.
template <class Point>
void MarkNeeded(const std::vector<Point>& line, size_t first, size_t last, float tolerance,
                std::vector<char>& isNeeded) {
  isNeeded[first] = isNeeded[last] = 1;
  size_t farthest = first;
  float distance = tolerance;
  for (size_t i = first + 1; i < last; ++i) {
    const float own = DistanceToLine(line[i], line[first], line[last]);
    if (own > distance) std::tie(farthest, distance) = std::pair(i, own);
  }
  if (farthest == first) return;
  MarkNeeded(line, first, farthest, tolerance, isNeeded);
  MarkNeeded(line, farthest, last, tolerance, isNeeded);
}

float DistanceToOutline(const glm::vec2& point, const std::vector<glm::vec2>& outline) {
  float distance = 1e9f;
  bool isInside = false;
  for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
    const glm::vec2 &a = outline[i], &b = outline[j];
    distance = std::min(distance, DistanceToLine(point, a, b));
    if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x) {
      isInside = !isInside;
    }
  }
  return isInside ? -distance : distance;
}

// An eighth of a ball at each corner, strips between two of them, a face between four.
class Box : public Solid {
 public:
  Box(const glm::vec3& size, float rounding)
      : half_(size * 0.5f), rounding_(std::min({rounding, half_.x, half_.y, half_.z})) {}

  Surface Cover(float tolerance) const override {
    const bool isSharp =
        rounding_ < std::min({tolerance * 1.5f, half_.x * 0.5f, half_.y * 0.5f, half_.z * 0.5f});
    if (isSharp && rounding_ > 0) return Box(half_ * 2.0f, 0).Cover(tolerance);
    Surface surface;
    const int steps = rounding_ > 0 ? QuarterSteps(rounding_, tolerance, 6) : 1;
    int corners[8];
    for (int corner = 0; corner < 8; ++corner) corners[corner] = AddCorner(surface, corner, steps);
    for (int axis = 0; axis < 3; ++axis) {
      for (int corner = 0; corner < 8; ++corner) {
        if (corner >> axis & 1) continue;
        const int other = corner | 1 << axis;
        for (int step = 0; step < steps; ++step) {
          const int a = Place(steps, axis, 0, step), b = Place(steps, axis, 0, step + 1);
          surface.AddQuad(corners[corner] + a, corners[corner] + b, corners[other] + b, corners[other] + a);
        }
      }
      for (const int side : {0, 1 << axis}) {
        const int u = 1 << (axis + 1) % 3, v = 1 << (axis + 2) % 3;
        const int tip = Place(steps, axis, steps, 0);
        surface.AddQuad(corners[side] + tip, corners[side | u] + tip, corners[side | u | v] + tip,
                        corners[side | v] + tip);
      }
    }
    return surface;
  }

  float DistanceTo(const glm::vec3& point) const override {
    const glm::vec3 beyond = glm::abs(point - glm::vec3(0, half_.y, 0)) - (half_ - rounding_);
    return glm::length(glm::max(beyond, 0.0f)) + std::min(std::max({beyond.x, beyond.y, beyond.z}), 0.0f) -
           rounding_;
  }

 private:
  // The points of a corner stand in rows: `away` steps toward the axis, `along` steps within the row.
  static int Place(int steps, int axis, int away, int along) {
    int at[3];
    at[axis] = away;
    at[(axis + 1) % 3] = along;
    at[(axis + 2) % 3] = steps - away - along;
    const int row = at[0];
    return row * (steps + 1) - row * (row - 1) / 2 + at[1];
  }

  int AddCorner(Surface& surface, int corner, int steps) const {
    const int first = static_cast<int>(surface.points.size());
    const glm::vec3 sign(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    const glm::vec3 middle = glm::vec3(0, half_.y, 0) + sign * (half_ - rounding_);
    for (int i = 0; i <= steps; ++i) {
      for (int j = 0; j <= steps - i; ++j) {
        const glm::vec3 part = glm::vec3(i, j, steps - i - j) / static_cast<float>(steps);
        const glm::vec3 normal = sign * glm::normalize(glm::sin(part * kQuarter));
        surface.Add(middle + normal * rounding_, normal);
      }
    }
    const auto at = [&](int i, int j) { return first + Place(steps, 0, i, j); };
    for (int i = 0; i < steps; ++i) {
      for (int j = 0; j < steps - i; ++j) {
        surface.AddTriangle(at(i, j), at(i + 1, j), at(i, j + 1));
        if (j + 1 < steps - i) surface.AddTriangle(at(i + 1, j), at(i + 1, j + 1), at(i, j + 1));
      }
    }
    return first;
  }

  glm::vec3 half_;
  float rounding_;
};

class Ball : public Solid {
 public:
  explicit Ball(const glm::vec3& radius) : radius_(radius) {}

  Surface Cover(float tolerance) const override {
    const float greatest = std::max({radius_.x, radius_.y, radius_.z});
    Surface surface = Box(glm::vec3(2), 1).Cover(tolerance / greatest);
    for (size_t i = 0; i < surface.points.size(); ++i) {
      surface.points[i] = (surface.points[i] - glm::vec3(0, 1, 0)) * radius_;
      surface.normals[i] = glm::normalize(surface.normals[i] / radius_);
    }
    return surface;
  }

  float DistanceTo(const glm::vec3& point) const override {
    const glm::vec3 scaled = point / radius_;
    const float length = glm::length(scaled);
    const float slope = glm::length(scaled / radius_);
    return slope < 1e-6f ? -std::min({radius_.x, radius_.y, radius_.z}) : length * (length - 1) / slope;
  }

 private:
  glm::vec3 radius_;
};

// Whatever is round about the upright axis.
class Turned : public Solid {
 public:
  struct Ring {
    glm::vec2 point;  // radius and height
    glm::vec2 normal;
  };

  explicit Turned(std::vector<Ring> rings) : rings_(std::move(rings)) {
    for (const Ring& ring : rings_) {
      outline_.push_back(ring.point);
      greatest_ = std::max(greatest_, ring.point.x);
    }
    outline_.push_back({0, rings_.back().point.y});
    outline_.push_back({0, rings_.front().point.y});
  }

  Surface Cover(float tolerance) const override {
    Surface surface;
    const int sides = CircleSteps(greatest_, tolerance);
    const std::vector<Ring> rings = WithoutNeedless(tolerance);
    std::vector<int> starts;
    for (const Ring& ring : rings) {
      starts.push_back(static_cast<int>(surface.points.size()));
      const int count = IsPole(ring) ? 1 : sides;
      for (int side = 0; side < count; ++side) {
        const float angle = 2 * glm::pi<float>() * static_cast<float>(side) / static_cast<float>(sides);
        const glm::vec3 out(std::cos(angle), 0, std::sin(angle));
        surface.Add(out * ring.point.x + glm::vec3(0, ring.point.y, 0),
                    out * ring.normal.x + glm::vec3(0, ring.normal.y, 0));
      }
    }
    for (size_t i = 0; i + 1 < rings.size(); ++i) {
      const auto at = [&](size_t ring, int side) {
        return starts[ring] + (IsPole(rings[ring]) ? 0 : side % sides);
      };
      for (int side = 0; side < sides; ++side) {
        surface.AddQuad(at(i, side), at(i, side + 1), at(i + 1, side + 1), at(i + 1, side));
      }
    }
    return surface;
  }

  float DistanceTo(const glm::vec3& point) const override {
    return DistanceToOutline({std::hypot(point.x, point.z), point.y}, outline_);
  }

 private:
  static bool IsPole(const Ring& ring) { return ring.point.x < 1e-5f; }

  // Curves come with more rings than most sizes need.
  std::vector<Ring> WithoutNeedless(float tolerance) const {
    std::vector<char> isNeeded(rings_.size(), 0);
    size_t start = 0;
    for (size_t i = 1; i < rings_.size(); ++i) {
      const bool isCorner = rings_[i].point == rings_[i - 1].point && tolerance < kShadowTolerance;
      if (!isCorner && i + 1 < rings_.size()) continue;
      MarkNeeded(outline_, start, isCorner ? i - 1 : i, tolerance, isNeeded);
      start = i;
    }
    isNeeded.back() = 1;
    std::vector<Ring> rings;
    for (size_t i = 0; i < rings_.size(); ++i) {
      if (isNeeded[i]) rings.push_back(rings_[i]);
    }
    return rings;
  }

  std::vector<Ring> rings_;
  std::vector<glm::vec2> outline_;
  float greatest_ = 0;
};

class Slab : public Solid {
 public:
  Slab(std::vector<glm::vec2> outline, float depth, float rounding)
      : outline_(std::move(outline)), half_(depth / 2), rounding_(std::min(rounding, depth / 2)) {
    float area = 0;
    for (size_t i = 0, j = outline_.size() - 1; i < outline_.size(); j = i++) {
      area += outline_[j].x * outline_[i].y - outline_[i].x * outline_[j].y;
    }
    if (area < 0) std::reverse(outline_.begin(), outline_.end());
  }

  // Each edge has its own two points where the outline bends sharply, so that it stays an edge.
  Surface Cover(float) const override {
    Surface surface;
    const int count = static_cast<int>(outline_.size());
    const auto at = [&](int i) { return outline_[static_cast<size_t>((i + count) % count)]; };
    std::vector<glm::vec2> inner;
    for (int i = 0; i < count; ++i) {
      const glm::vec2 before = Outward(at(i - 1), at(i)), after = Outward(at(i), at(i + 1));
      const glm::vec2 middle = Normalized(before + after);
      inner.push_back(at(i) - middle * (rounding_ / std::max(glm::dot(middle, before), 0.4f)));
    }
    for (const float side : {-1.0f, 1.0f}) {
      const int first = static_cast<int>(surface.points.size());
      for (const glm::vec2& point : inner) surface.Add({point, side * half_}, {0, 0, side});
      for (const auto& [a, b, c] : CutIntoTriangles(inner))
        surface.AddTriangle(first + a, first + b, first + c);
    }
    for (int i = 0; i < count; ++i) {
      const glm::vec2 edge = Outward(at(i), at(i + 1));
      const auto normalAt = [&](const glm::vec2& neighbour) {
        return glm::dot(edge, neighbour) > 0.7f ? Normalized(edge + neighbour) : edge;
      };
      const glm::vec2 from = normalAt(Outward(at(i - 1), at(i)));
      const glm::vec2 to = normalAt(Outward(at(i + 1), at(i + 2)));
      int previous[2] = {-1, -1};
      for (const float side : {-1.0f, 1.0f}) {
        const float low = side * half_, high = side * (half_ - rounding_);
        const int rim[2] = {surface.Add({at(i), high}, {from, 0}), surface.Add({at(i + 1), high}, {to, 0})};
        if (rounding_ > 0) {
          const int face[2] = {surface.Add({inner[i], low}, {0, 0, side}),
                               surface.Add({inner[(i + 1) % count], low}, {0, 0, side})};
          surface.AddQuad(face[0], face[1], rim[1], rim[0]);
        }
        if (previous[0] >= 0) surface.AddQuad(previous[0], previous[1], rim[1], rim[0]);
        std::copy_n(rim, 2, previous);
      }
    }
    return surface;
  }

  float DistanceTo(const glm::vec3& point) const override {
    const glm::vec2 beyond(DistanceToOutline(glm::vec2(point), outline_), std::abs(point.z) - half_);
    return std::min(std::max(beyond.x, beyond.y), 0.0f) + glm::length(glm::max(beyond, 0.0f));
  }

 private:
  static float Turn(const glm::vec2& a, const glm::vec2& b, const glm::vec2& c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
  }

  // Cuts off one ear after the other.
  static std::vector<std::array<int, 3>> CutIntoTriangles(const std::vector<glm::vec2>& points) {
    std::vector<std::array<int, 3>> triangles;
    std::vector<int> rest;
    for (size_t i = 0; i < points.size(); ++i) rest.push_back(static_cast<int>(i));
    const auto isEar = [&](int a, int b, int c) {
      if (Turn(points[a], points[b], points[c]) <= 0) return false;
      return std::none_of(rest.begin(), rest.end(), [&](int i) {
        return i != a && i != b && i != c && Turn(points[a], points[b], points[i]) >= 0 &&
               Turn(points[b], points[c], points[i]) >= 0 && Turn(points[c], points[a], points[i]) >= 0;
      });
    };
    while (rest.size() > 2) {
      size_t ear = 1;
      for (size_t i = 0; i < rest.size(); ++i) {
        const int a = rest[i], b = rest[(i + 1) % rest.size()], c = rest[(i + 2) % rest.size()];
        if (!isEar(a, b, c)) continue;
        ear = (i + 1) % rest.size();
        break;
      }
      const size_t count = rest.size();
      triangles.push_back({rest[(ear + count - 1) % count], rest[ear], rest[(ear + 1) % count]});
      rest.erase(rest.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    return triangles;
  }

  std::vector<glm::vec2> outline_;
  float half_;
  float rounding_;
};

class Tube : public Solid {
 public:
  Tube(std::vector<glm::vec3> path, float radius) : path_(std::move(path)), radius_(radius) {}

  Surface Cover(float tolerance) const override {
    std::vector<char> isNeeded(path_.size(), 0);
    MarkNeeded(path_, 0, path_.size() - 1, tolerance, isNeeded);
    std::vector<glm::vec3> needed;
    for (size_t i = 0; i < path_.size(); ++i) {
      if (isNeeded[i]) needed.push_back(path_[i]);
    }
    return Tube(needed, radius_).CoverAll(tolerance);
  }

  float DistanceTo(const glm::vec3& point) const override {
    float distance = 1e9f;
    for (size_t i = 0; i + 1 < path_.size(); ++i) {
      distance = std::min(distance, DistanceToLine(point, path_[i], path_[i + 1]));
    }
    return distance - radius_;
  }

 private:
  Surface CoverAll(float tolerance) const {
    Surface surface;
    const int sides = CircleSteps(radius_, tolerance);
    glm::vec3 up = std::abs(Along(0).y) > 0.9f ? glm::vec3(1, 0, 0) : glm::vec3(0, 1, 0);
    const int last = static_cast<int>(path_.size()) - 1;
    for (int i = 0; i <= last; ++i) {
      const glm::vec3 along = Along(i);
      const glm::vec3 right = glm::normalize(glm::cross(up, along));
      up = glm::cross(along, right);
      for (int side = 0; side < sides; ++side) {
        const float angle = 2 * glm::pi<float>() * static_cast<float>(side) / static_cast<float>(sides);
        const glm::vec3 normal = right * std::cos(angle) + up * std::sin(angle);
        surface.Add(path_[static_cast<size_t>(i)] + normal * radius_, normal);
      }
    }
    for (int i = 0; i < last; ++i) {
      for (int side = 0; side < sides; ++side) {
        const int next = (side + 1) % sides;
        surface.AddQuad(i * sides + side, i * sides + next, (i + 1) * sides + next, (i + 1) * sides + side);
      }
    }
    for (const int end : {0, last}) {
      const glm::vec3 out = end == 0 ? -Along(0) : Along(last);
      const int tip = surface.Add(path_[static_cast<size_t>(end)] + out * radius_ * 0.8f, out);
      for (int side = 0; side < sides; ++side) {
        surface.AddTriangle(tip, end * sides + side, end * sides + (side + 1) % sides);
      }
    }
    return surface;
  }

  glm::vec3 Along(int i) const {
    const int last = static_cast<int>(path_.size()) - 1;
    return glm::normalize(path_[static_cast<size_t>(std::min(i + 1, last))] -
                          path_[static_cast<size_t>(std::max(i - 1, 0))]);
  }

  std::vector<glm::vec3> path_;
  float radius_;
};

// A quarter of a circle around `middle`, from one direction to the next.
void AddBend(std::vector<Turned::Ring>& rings, const glm::vec2& middle, float radius, float from, float to) {
  const int steps = radius > 0 ? 6 : 1;
  for (int i = 0; i <= steps; ++i) {
    const float angle = glm::mix(from, to, static_cast<float>(i) / static_cast<float>(steps));
    const glm::vec2 normal(std::cos(angle), std::sin(angle));
    rings.push_back({middle + normal * radius, normal});
  }
}

}  // namespace

int Surface::Add(const glm::vec3& point, const glm::vec3& normal) {
  points.push_back(point);
  normals.push_back(normal);
  return static_cast<int>(points.size()) - 1;
}

void Surface::AddTriangle(int a, int b, int c) {
  const glm::vec3 area = glm::cross(points[b] - points[a], points[c] - points[a]);
  if (glm::dot(area, area) < 1e-14f) return;
  // Seen from outside, the corners run against the clock.
  const bool isTurned = glm::dot(area, normals[a] + normals[b] + normals[c]) > 0;
  triangles.push_back(isTurned ? std::array{a, c, b} : std::array{a, b, c});
}

void Surface::AddQuad(int a, int b, int c, int d) {
  AddTriangle(a, b, c);
  AddTriangle(a, c, d);
}

SolidPtr MakeBox(const glm::vec3& size, float rounding) {
  return std::make_shared<Box>(size, rounding);
}

SolidPtr MakeBall(const glm::vec3& radius) {
  return std::make_shared<Ball>(radius);
}

SolidPtr MakeCylinder(float radius, float top, float height, float rounding) {
  const float lean = std::atan2(radius - top, height);
  std::vector<Turned::Ring> rings{{{0, 0}, {0, -1}}};
  const float low = std::min({rounding, radius, height / 2}), high = std::min({rounding, top, height / 2});
  AddBend(rings, {radius - low, low}, low, -kQuarter, lean);
  if (top > 0) {
    AddBend(rings, {top - high, height - high}, high, lean, kQuarter);
  } else {
    rings.push_back({{0, height}, {std::cos(lean), std::sin(lean)}});
  }
  rings.push_back({{0, height}, {0, 1}});
  return std::make_shared<Turned>(std::move(rings));
}

SolidPtr MakeLathe(std::vector<glm::vec2> line, bool isSmooth) {
  if (isSmooth) line = Smooth(line, false, 6);
  for (glm::vec2& point : line) point.x = std::max(point.x, 0.0f);
  if (line.front().x > 0) line.insert(line.begin(), {0, line.front().y});
  if (line.back().x > 0) line.push_back({0, line.back().y});
  std::vector<Turned::Ring> rings;
  for (size_t i = 0; i < line.size(); ++i) {
    const glm::vec2 before = i > 0 ? Outward(line[i - 1], line[i]) : glm::vec2(0, -1);
    const glm::vec2 after = i + 1 < line.size() ? Outward(line[i], line[i + 1]) : glm::vec2(0, 1);
    if (isSmooth && glm::dot(before, after) > 0.3f) {
      rings.push_back({line[i], Normalized(before + after)});
    } else {
      rings.push_back({line[i], before});
      rings.push_back({line[i], after});
    }
  }
  return std::make_shared<Turned>(std::move(rings));
}

SolidPtr MakeSlab(std::vector<glm::vec2> outline, float depth, float rounding, bool isSmooth) {
  if (isSmooth) outline = Smooth(outline, true, 3);
  return std::make_shared<Slab>(std::move(outline), depth, rounding);
}

SolidPtr MakeTube(std::vector<glm::vec3> path, float radius) {
  if (path.size() > 2) path = Smooth(path, false, 3);
  return std::make_shared<Tube>(std::move(path), radius);
}

}  // namespace engine
