#pragma once

#include <bit>
#include <concepts>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <span>
#include <stdexcept>
#include <utility>

#include "core/Floats.h"
#include "engine/base/Random.h"
#include "engine/picture/shapes/Mesh.h"
#include "engine/ui/drawing/FlatTransform.h"

namespace core {

// Upright rectangles and boxes: an engine::Region or engine::Bounds, from its least to its greatest corner.
// Most operations are the same for both. One may have its corners the wrong way round, until WithAbsArea or
// WithAbsVolume puts them right.
class AABBs {
 public:
  // Sides can be joined: AABBs::Edge::Up | AABBs::Edge::Right. On a screen whose y grows downward the upper
  // one is GUIUp.
  enum class Edge { None = 0, Up = 1, Right = 2, Down = 4, Left = 8, All = 15, GUIUp = Down, GUIDown = Up };
  enum class Face { None = 0, Up = 1, Right = 2, Down = 4, Left = 8, Front = 16, Back = 32, All = 63 };
  friend constexpr Edge operator|(Edge a, Edge b) { return Edge(int(a) | int(b)); }
  friend constexpr Face operator|(Face a, Face b) { return Face(int(a) | int(b)); }

  // The two ends of an edge, or two opposite corners of a face.
  template <class Point>
  using Line = std::pair<Point, Point>;

  // ---- made and changed

  static engine::Bounds To3D(const engine::Region& region, float thickness = 1, float z = 0) {
    return {{region.min, z - thickness / 2}, {region.max, z + thickness / 2}};
  }
  static engine::Region To2D(const engine::Bounds& box) { return {box.least, box.greatest}; }
  static engine::Region FromMinMax(const glm::vec2& min, const glm::vec2& max) { return {min, max}; }
  static engine::Bounds FromMinMax(const glm::vec3& min, const glm::vec3& max) { return {min, max}; }

  // By that much on each side.
  static engine::Region Expanded(const engine::Region& region, float up, float right, float down,
                                 float left) {
    return {region.min - glm::vec2(left, down), region.max + glm::vec2(right, up)};
  }
  static engine::Bounds Expanded(const engine::Bounds& box, float up, float right, float down, float left,
                                 float front, float back) {
    return {box.least - glm::vec3(left, down, back), box.greatest + glm::vec3(right, up, front)};
  }
  // By that much in all, half of it on each side.
  static engine::Region Expanded(const engine::Region& region, float dx, float dy) {
    return Expanded(region, dy / 2, dx / 2, dy / 2, dx / 2);
  }
  static engine::Bounds Expanded(const engine::Bounds& box, float dx, float dy, float dz) {
    return Expanded(box, dy / 2, dx / 2, dy / 2, dx / 2, dz / 2, dz / 2);
  }
  static engine::Region Expanded(const engine::Region& region, float amount) {
    return Expanded(region, amount, amount);
  }
  static engine::Bounds Expanded(const engine::Bounds& box, float amount) {
    return Expanded(box, amount, amount, amount);
  }
  // The same in place.
  static void Expand(auto& box, std::convertible_to<float> auto... amounts) {
    box = Expanded(box, static_cast<float>(amounts)...);
  }

  static engine::Region WithAbsArea(const engine::Region& region) { return Righted(region); }
  static engine::Bounds WithAbsVolume(const engine::Bounds& box) { return Righted(box); }

  // Mirrored at the line with that x or that height.
  static engine::Region FlipX(const engine::Region& region, float about) {
    return {{2 * about - region.max.x, region.min.y}, {2 * about - region.min.x, region.max.y}};
  }
  static engine::Region FlipY(const engine::Region& region, float about) {
    return {{region.min.x, 2 * about - region.max.y}, {region.max.x, 2 * about - region.min.y}};
  }

  // ---- measured

  static bool ApproximatelyZero(const engine::Region& region) {
    const glm::vec2 size = region.Size();
    return Floats::ApproximatelyZero(size.x) && Floats::ApproximatelyZero(size.y);
  }
  static bool ApproximatelyZero(const engine::Bounds& box) {
    const glm::vec3 extents = box.Size() * 0.5f;
    return glm::dot(extents, extents) < Floats::Epsilon2;
  }
  static float Area(const engine::Region& region) {
    const glm::vec2 size = region.Size();
    return std::abs(size.x * size.y);
  }
  static float Volume(const engine::Bounds& box) {
    const glm::vec3 size = box.Size();
    return std::abs(size.x * size.y * size.z);
  }

  // ---- its sides

  // The first one of those that are joined; without any, the middle twice.
  static Line<glm::vec2> GetEdge(const engine::Region& region, Edge edge) { return FirstSide(region, edge); }
  static Line<glm::vec3> GetFaceDiagonal(const engine::Bounds& box, Face face) {
    return FirstSide(box, face);
  }
  // In the order of their names above. Gives how many there are; raises std::out_of_range, with the list
  // full, when they don't all fit.
  static int GetEdges(const engine::Region& region, std::span<Line<glm::vec2>> outList,
                      Edge edges = Edge::All) {
    return ListSides(region, outList, edges, "outList array must be pre-sized. Use size=4 to be safe.");
  }
  static int GetFaceDiagonals(const engine::Bounds& box, std::span<Line<glm::vec3>> outList,
                              Face faces = Face::All) {
    return ListSides(box, outList, faces, "outList array must be pre-sized. Use size=6 to be safe.");
  }

  // ---- by chance

  static glm::vec2 RandomPoint(const engine::Region& region) { return PointBetween(region.min, region.max); }
  static glm::vec3 RandomPoint(const engine::Bounds& box) { return PointBetween(box.least, box.greatest); }
  // The first one of those that are joined comes more often than the others.
  static Line<glm::vec2> RandomEdge(const engine::Region& region, Edge edges = Edge::All) {
    return RandomSide(region, edges);
  }
  static Line<glm::vec3> RandomFaceDiagonal(const engine::Bounds& box, Face faces = Face::All) {
    return RandomSide(box, faces);
  }
  static glm::vec2 RandomPointOnEdge(const engine::Region& region, Edge edges = Edge::All) {
    const auto [first, second] = RandomEdge(region, edges);
    return Floats::Lerped(first, second, Draw());
  }
  static glm::vec3 RandomPointOnFace(const engine::Bounds& box, Face faces = Face::All) {
    const auto [first, second] = RandomFaceDiagonal(box, faces);
    return PointBetween(first, second);
  }

 private:
  static float Draw() { return engine::Random::Shared().Value(); }
  static glm::vec2 PointBetween(const glm::vec2& a, const glm::vec2& b) {
    return a + (b - a) * glm::vec2{Draw(), Draw()};
  }
  static glm::vec3 PointBetween(const glm::vec3& a, const glm::vec3& b) {
    return a + (b - a) * glm::vec3{Draw(), Draw(), Draw()};
  }

  template <class Box>
  static Box Righted(const Box& box) {
    const auto& [a, b] = box;
    return {glm::min(a, b), glm::max(a, b)};
  }

  template <class Box>
  using SideOf = Line<decltype(Box().Middle())>;

  // The corners that are left when one axis stays at its least or greatest value.
  template <class Box>
  static SideOf<Box> Side(const Box& box, int index) {
    struct Place {
      int axis;
      bool isGreatest;
    };
    constexpr Place kPlaces[] = {{1, true}, {0, true}, {1, false}, {0, false}, {2, true}, {2, false}};
    const auto [axis, isGreatest] = kPlaces[index];
    auto [first, second] = box;
    (isGreatest ? first : second)[axis] = (isGreatest ? second : first)[axis];
    return {first, second};
  }
  template <class Sides>
  static unsigned Bits(Sides sides) {
    return static_cast<unsigned>(sides) & static_cast<unsigned>(Sides::All);
  }
  template <class Box>
  static SideOf<Box> FirstSide(const Box& box, auto sides) {
    const unsigned bits = Bits(sides);
    return bits ? Side(box, std::countr_zero(bits)) : SideOf<Box>(box.Middle(), box.Middle());
  }
  template <class Box, class Sides>
  static SideOf<Box> RandomSide(const Box& box, Sides sides) {
    const unsigned bits = Bits(sides);
    if (std::popcount(bits) < 2) return FirstSide(box, sides);
    const int drawn = engine::Random::Shared().Range(0, std::popcount(Bits(Sides::All)));
    return bits >> drawn & 1 ? Side(box, drawn) : FirstSide(box, sides);
  }
  template <class Box>
  static int ListSides(const Box& box, auto outList, auto sides, const char* complaint) {
    size_t count = 0;
    for (unsigned bits = Bits(sides); bits; bits &= bits - 1) {
      if (count == outList.size()) throw std::out_of_range(complaint);
      outList[count++] = Side(box, std::countr_zero(bits));
    }
    return static_cast<int>(count);
  }
};

}  // namespace core
