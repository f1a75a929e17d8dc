#include <algorithm>
#include <glm/gtc/matrix_inverse.hpp>
#include <map>
#include <unordered_map>

#include "engine/picture/shapes/Recipe.h"

namespace engine {
namespace {

constexpr float kWide = 1.4f;    // shorter edges are never cut
constexpr float kPlain = 0.15f;  // what has less detail is shaded evenly, and throws no shadow

struct Placed {
  const Recipe::Piece* piece;
  Surface surface;  // in the model's space
  Bounds bounds;
  glm::mat4 inverse;
  float scale;

  float DistanceTo(const glm::vec3& point) const {
    return piece->solid->DistanceTo(glm::vec3(inverse * glm::vec4(point, 1))) * scale;
  }
  bool IsNear(const glm::vec3& point, float reach) const {
    const glm::vec3 beyond = glm::max(bounds.least - point, point - bounds.greatest);
    return std::max({beyond.x, beyond.y, beyond.z}) < reach;
  }
};

Placed Place(const Recipe::Piece& piece, float tolerance) {
  tolerance /= piece.detail;
  const glm::mat3 turn(piece.place);
  const glm::vec3 scales(glm::length(turn[0]), glm::length(turn[1]), glm::length(turn[2]));
  Placed placed{.piece = &piece, .inverse = glm::inverse(piece.place)};
  placed.scale = std::min({scales.x, scales.y, scales.z});
  placed.surface = piece.solid->Cover(tolerance / std::max({scales.x, scales.y, scales.z}));
  const glm::mat3 normalTurn = glm::inverseTranspose(turn);
  for (glm::vec3& point : placed.surface.points) point = glm::vec3(piece.place * glm::vec4(point, 1));
  for (glm::vec3& normal : placed.surface.normals) normal = glm::normalize(normalTurn * normal);
  if (glm::determinant(turn) < 0) {
    for (auto& triangle : placed.surface.triangles) std::swap(triangle[1], triangle[2]);
  }
  placed.bounds = Bounds::Around(placed.surface.points);
  return placed;
}

class MeshBuilder {
 public:
  MeshBuilder(const Recipe& recipe, Recipe::Level level) : level_(level) {
    mesh_.parts = recipe.parts;
    mesh_.slots = recipe.slots;
    // A first look at how big it is tells how fine its curves must be: small things are seen from nearby.
    Bounds whole{glm::vec3(1e9f), glm::vec3(-1e9f)};
    for (const Recipe::Piece& piece : recipe.pieces) {
      const Bounds bounds = Place(piece, 1).bounds;
      whole.least = glm::min(whole.least, bounds.least);
      whole.greatest = glm::max(whole.greatest, bounds.greatest);
    }
    isOnGround_ = whole.least.y > -0.1f;
    const glm::vec3 size = whole.Size();
    const float extent = std::max({size.x, size.y, size.z});
    tolerance_ = level == Recipe::Level::CloseUp ? glm::clamp(extent * 0.0022f, 0.002f, 0.01f)
                 : level == Recipe::Level::World ? glm::clamp(extent * 0.006f, 0.017f, 0.025f)
                                                 : 0.06f;
    reach_ = glm::clamp(extent * 0.2f, 0.1f, 0.55f);
    for (const Recipe::Piece& piece : recipe.pieces) {
      // Nobody looks closely at a shadow.
      const float ease = level == Recipe::Level::Shadow ? std::max(piece.detail, 1.0f) : 1;
      Placed placed = Place(piece, tolerance_ * ease);
      const bool isTiny = level == Recipe::Level::Shadow &&
                          (piece.detail < kPlain || placed.bounds.Radius() < 2 * tolerance_);
      if (!isTiny) placed_.push_back(std::move(placed));
    }
  }

  Mesh Build() {
    for (Placed& placed : placed_) {
      neighbours_.clear();
      for (const Placed& other : placed_) {
        const glm::vec3 apart = glm::max(other.bounds.least - placed.bounds.greatest,
                                         placed.bounds.least - other.bounds.greatest);
        if (&other != &placed && std::max({apart.x, apart.y, apart.z}) < reach_)
          neighbours_.push_back(&other);
      }
      if (level_ != Recipe::Level::Shadow || !LiesOnAnother(placed)) Add(placed);
    }
    mesh_.Measure();
    return std::move(mesh_);
  }

 private:
  void Add(Placed& placed) {
    light_.assign(placed.surface.points.size(), -1);
    vertices_.assign(placed.surface.points.size(), -1);
    if (level_ != Recipe::Level::Shadow && placed.piece->detail >= kPlain) CutFaces(placed);
    for (const auto& triangle : placed.surface.triangles) {
      if (IsBuried(placed, triangle)) continue;
      for (const int corner : triangle) {
        int& vertex = vertices_[static_cast<size_t>(corner)];
        if (vertex < 0) vertex = AddVertex(placed, static_cast<size_t>(corner));
        mesh_.indices.push_back(static_cast<uint32_t>(vertex));
      }
    }
  }

  // Wide faces are cut where the light on them begins to change: a wall is dark along its foot, not all the
  // way up. Cuts in straight lines keep that shade even.
  void CutFaces(Placed& placed) {
    for (int axis = 0; axis < 3; ++axis) {
      for (const float place : FindBorders(placed, axis)) CutAlong(placed, axis, place);
    }
  }

  // How far along the axis others, and the ground, take light from it.
  std::vector<float> FindBorders(const Placed& placed, int axis) const {
    std::vector<float> borders;
    if (axis == 1 && isOnGround_) borders.push_back(reach_);
    for (const Placed* other : neighbours_) {
      borders.push_back(other->bounds.least[axis] - reach_);
      borders.push_back(other->bounds.greatest[axis] + reach_);
    }
    const float least = placed.bounds.least[axis], greatest = placed.bounds.greatest[axis];
    std::erase_if(borders, [&](float place) { return place < least + 0.2f || place > greatest - 0.2f; });
    std::ranges::sort(borders);
    const auto isClose = [&](float a, float b) { return b - a < reach_ * 0.5f; };
    borders.erase(std::ranges::unique(borders, isClose).begin(), borders.end());
    return borders;
  }

  // Two triangles cut an edge that they share at the same point.
  void CutAlong(Placed& placed, int axis, float place) {
    cuts_.clear();
    std::vector<std::array<int, 3>> triangles;
    std::vector<int> outline;
    for (const auto& triangle : placed.surface.triangles) {
      outline.clear();
      size_t start = 0;
      for (size_t i = 0; i < 3; ++i) {
        outline.push_back(triangle[i]);
        const int cut = FindCut(placed, triangle[i], triangle[(i + 1) % 3], axis, place);
        if (cut < 0) continue;
        start = outline.size();
        outline.push_back(cut);
      }
      std::ranges::rotate(outline, outline.begin() + static_cast<std::ptrdiff_t>(start));
      for (size_t i = 2; i < outline.size(); ++i)
        triangles.push_back({outline[0], outline[i - 1], outline[i]});
    }
    placed.surface.triangles = std::move(triangles);
  }

  // The point where an edge is to be cut, or -1: short ones never are, nor those that are shaded evenly.
  int FindCut(Placed& placed, int a, int b, int axis, float place) {
    Surface& surface = placed.surface;
    const glm::vec3 from = surface.points[a], to = surface.points[b];
    if ((from[axis] < place) == (to[axis] < place) || glm::distance(from, to) < kWide) return -1;
    const auto [known, isNew] = cuts_.try_emplace(std::minmax(a, b), -1);
    if (!isNew) return known->second;
    const float part = (place - from[axis]) / (to[axis] - from[axis]);
    const glm::vec3 point = glm::mix(from, to, part);
    const glm::vec3 normal = glm::normalize(glm::mix(surface.normals[a], surface.normals[b], part));
    const float light = LightAt(point, normal);
    if (std::abs(light - glm::mix(LightOf(placed, a), LightOf(placed, b), part)) < 0.12f) return -1;
    light_.push_back(light);
    vertices_.push_back(-1);
    return known->second = surface.Add(point, normal);
  }

  float LightOf(const Placed& placed, int corner) {
    float& light = light_[static_cast<size_t>(corner)];
    if (light < 0) light = LightAt(placed.surface.points[corner], placed.surface.normals[corner]);
    return light;
  }

  // Nobody sees what lies within another solid that moves along.
  bool IsBuried(const Placed& placed, const std::array<int, 3>& triangle) const {
    const auto& points = placed.surface.points;
    const glm::vec3 a = points[triangle[0]], b = points[triangle[1]], c = points[triangle[2]];
    return std::ranges::any_of(neighbours_, [&](const Placed* other) {
      if (other->piece->part != placed.piece->part) return false;
      return std::ranges::all_of(std::array{a, b, c, (a + b + c) / 3.0f}, [&](const glm::vec3& point) {
        return other->IsNear(point, 0) && other->DistanceTo(point) < -1.5f * tolerance_;
      });
    });
  }

  // A board on a box: its shadow is that of the box.
  bool LiesOnAnother(const Placed& placed) const {
    return std::ranges::any_of(neighbours_, [&](const Placed* other) {
      if (other->piece->part != placed.piece->part) return false;
      return std::ranges::all_of(placed.surface.points, [&](const glm::vec3& point) {
        return other->IsNear(point, tolerance_) && other->DistanceTo(point) < tolerance_;
      });
    });
  }

  // Corners and undersides get less of the sky: feel a few steps along the normal for what is in the way.
  float LightAt(const glm::vec3& point, const glm::vec3& normal) const {
    float dark = 0;
    for (const float part : {0.25f, 0.6f, 1.0f}) {
      const float step = reach_ * part;
      const glm::vec3 probe = point + normal * step;
      float nearest = isOnGround_ ? std::max(probe.y, 0.0f) : step;
      for (const Placed* other : neighbours_) {
        if (other->IsNear(probe, step)) nearest = std::min(nearest, std::max(other->DistanceTo(probe), 0.0f));
      }
      dark += std::max(step - nearest, 0.0f) / step;
    }
    return 1 - dark / 3;
  }

  int AddVertex(const Placed& placed, size_t corner) {
    const glm::vec3& normal = placed.surface.normals[corner];
    const Recipe::Tone& tone = placed.piece->tone;
    const Color color = tone.slot < 0 ? tone.paint.color : Color{};
    const auto byte = [](float part) {
      return static_cast<uint8_t>(std::lround(glm::clamp(part, 0.0f, 1.0f) * 255));
    };
    Mesh::Vertex vertex{.position = placed.surface.points[corner]};
    for (int axis = 0; axis < 3; ++axis) {
      vertex.normal[axis] = static_cast<int8_t>(std::lround(normal[axis] * 127));
    }
    // Shades above 1 must fit into a byte, so all of them are halved.
    vertex.color[0] = byte(color.r);
    vertex.color[1] = byte(color.g);
    vertex.color[2] = byte(color.b);
    vertex.color[3] = byte(tone.shade / 2);
    vertex.slot = static_cast<uint8_t>(tone.slot + 1);
    vertex.part = static_cast<uint8_t>(placed.piece->part);
    vertex.light = byte(LightOf(placed, static_cast<int>(corner)));
    vertex.finish = tone.paint.finish;
    const auto [found, isNew] =
        known_.try_emplace(std::string(reinterpret_cast<const char*>(&vertex), sizeof vertex),
                           static_cast<int>(mesh_.vertices.size()));
    if (isNew) mesh_.vertices.push_back(vertex);
    return found->second;
  }

  Mesh mesh_;
  Recipe::Level level_;
  float tolerance_ = 0;
  float reach_ = 0;
  bool isOnGround_ = false;  // what reaches below its place is worn or hangs
  std::vector<Placed> placed_;

  // Of the solid that is being added.
  std::vector<const Placed*> neighbours_;
  std::vector<float> light_;                 // by point; below 0 while nobody asked
  std::vector<int> vertices_;                // by point; -1 while it has none
  std::map<std::pair<int, int>, int> cuts_;  // by the edge, of the cuts being made

  std::unordered_map<std::string, int> known_;  // vertices that are already there, byte by byte
};

}  // namespace

Mesh Recipe::Build(Level level) const {
  return MeshBuilder(*this, level).Build();
}

}  // namespace engine
