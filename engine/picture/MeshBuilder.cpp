/*
 * Turns the solids of a recipe into one triangle mesh and measures the result. The builder goes
 * over the pieces twice, first coarsely to learn the size of the whole, then with a tolerance that
 * fits this size. Build takes the pieces one by one and gathers the neighbours of each, from which
 * Add learns which triangles are buried and how much light a vertex gets. Equal vertices are
 * merged across all pieces. Mesh::Measure comes last, since it derives the bounds and the values
 * of the foot from the finished vertices and indices.
 */
#include <algorithm>
#include <cstring>
#include <glm/gtc/matrix_inverse.hpp>
#include <unordered_map>

#include "engine/picture/Recipe.h"

namespace engine {
namespace {

struct Placed {
  const Recipe::Piece* piece;
  Surface surface;  // in the model's space
  Bounds bounds;
  glm::mat4 inverse;
  float scale;

  // The solid measures in its own space. The smallest scale brings this back to the model's, so
  // that uneven stretching makes a distance too short rather than too long.
  float DistanceTo(const glm::vec3& point) const {
    return piece->solid->DistanceTo(glm::vec3(inverse * glm::vec4(point, 1))) * scale;
  }
  bool IsNear(const glm::vec3& point, float reach) const {
    // An axis is negative while the point lies between the two sides of the box, so a reach of 0
    // asks whether it is inside.
    const glm::vec3 beyond = glm::max(bounds.least - point, point - bounds.greatest);
    return std::max({beyond.x, beyond.y, beyond.z}) < reach;
  }
};

Bounds BoundsOf(const std::vector<glm::vec3>& points) {
  // Starts inside out, so that the first point sets both ends. Without points it stays that way,
  // which is why Measure asks for points first.
  Bounds bounds{glm::vec3(1e9f), glm::vec3(-1e9f)};
  for (const glm::vec3& point : points) {
    bounds.least = glm::min(bounds.least, point);
    bounds.greatest = glm::max(bounds.greatest, point);
  }
  return bounds;
}

Placed Place(const Recipe::Piece& piece, float tolerance) {
  tolerance /= piece.detail;
  const glm::mat3 turn(piece.place);
  const glm::vec3 scales(glm::length(turn[0]), glm::length(turn[1]), glm::length(turn[2]));
  Placed placed{.piece = &piece, .inverse = glm::inverse(piece.place)};
  placed.scale = std::min({scales.x, scales.y, scales.z});
  // Cover works in the solid's own space, where a tolerance of 0.02 under a scale of 2 has to be
  // 0.01. The largest scale counts, because errors grow most along it.
  placed.surface = piece.solid->Cover(tolerance / std::max({scales.x, scales.y, scales.z}));
  // Under uneven scales a normal that is turned like a point would no longer stand at a right
  // angle to its surface.
  const glm::mat3 normalTurn = glm::inverseTranspose(turn);
  for (glm::vec3& point : placed.surface.points) point = glm::vec3(piece.place * glm::vec4(point, 1));
  for (glm::vec3& normal : placed.surface.normals) normal = glm::normalize(normalTurn * normal);
  if (glm::determinant(turn) < 0) {
    // A place that mirrors reverses the order of the corners, so two are swapped to keep the same
    // side in front.
    for (auto& triangle : placed.surface.triangles) std::swap(triangle[1], triangle[2]);
  }
  placed.bounds = BoundsOf(placed.surface.points);
  return placed;
}

class MeshBuilder {
 public:
  explicit MeshBuilder(const Recipe& recipe) {
    mesh_.parts = recipe.parts;
    mesh_.slots = recipe.slots;
    // A first look at how big it is tells how fine its curves must be: small things are seen from nearby.
    Bounds whole{glm::vec3(1e9f), glm::vec3(-1e9f)};
    for (const Recipe::Piece& piece : recipe.pieces) {
      const Bounds bounds = Place(piece, 1).bounds;
      whole.least = glm::min(whole.least, bounds.least);
      whole.greatest = glm::max(whole.greatest, bounds.greatest);
    }
    const glm::vec3 size = whole.Size();
    const float extent = std::max({size.x, size.y, size.z});
    // An extent of 2.5 gives a tolerance of 0.01125 and a reach of 0.5.
    tolerance_ = glm::clamp(extent * 0.0045f, 0.011f, 0.02f);
    reach_ = glm::clamp(extent * 0.2f, 0.1f, 0.55f);
    for (const Recipe::Piece& piece : recipe.pieces) placed_.push_back(Place(piece, tolerance_));
  }

  Mesh Build() {
    for (const Placed& placed : placed_) {
      // These point into placed_, which has its full length by now and must not grow while they
      // are in use.
      neighbours_.clear();
      for (const Placed& other : placed_) {
        // The gap along each axis, negative where the boxes overlap; the widest gap decides.
        const glm::vec3 apart = glm::max(other.bounds.least - placed.bounds.greatest,
                                         placed.bounds.least - other.bounds.greatest);
        if (&other != &placed && std::max({apart.x, apart.y, apart.z}) < reach_)
          neighbours_.push_back(&other);
      }
      Add(placed);
    }
    mesh_.Measure();
    // The mesh is moved out, so a builder can build only once.
    return std::move(mesh_);
  }

 private:
  void Add(const Placed& placed) {
    const Surface& surface = placed.surface;
    // -1 until a corner is first used, so a corner that only buried triangles share costs no
    // vertex.
    std::vector<int> places(surface.points.size(), -1);
    for (const auto& triangle : surface.triangles) {
      if (IsBuried(placed, triangle)) continue;
      for (const int corner : triangle) {
        int& place = places[static_cast<size_t>(corner)];
        if (place < 0) place = AddVertex(placed, static_cast<size_t>(corner));
        mesh_.indices.push_back(static_cast<uint32_t>(place));
      }
    }
  }

  // Nobody sees what lies within another solid that moves along.
  bool IsBuried(const Placed& placed, const std::array<int, 3>& triangle) const {
    const auto& points = placed.surface.points;
    const glm::vec3 a = points[triangle[0]], b = points[triangle[1]], c = points[triangle[2]];
    // A single neighbour must hold the corners and the centre; a triangle that lies partly in one
    // and partly in another stays. With a tolerance of 0.02 the points must be 0.03 deep, which
    // keeps the triangles close to a seam.
    return std::ranges::any_of(neighbours_, [&](const Placed* other) {
      if (other->piece->part != placed.piece->part) return false;
      const float deep = -1.5f * tolerance_;
      for (const glm::vec3& point : {a, b, c, (a + b + c) / 3.0f}) {
        if (!other->IsNear(point, 0) || other->DistanceTo(point) > deep) return false;
      }
      return true;
    });
  }

  // Corners and undersides get less of the sky: feel a few steps along the normal for what is in the way.
  float LightAt(const glm::vec3& point, const glm::vec3& normal) const {
    // With a reach of 0.4 the probes stand 0.1, 0.24 and 0.4 away. If only the last finds
    // something, at a distance of 0.1, it adds 0.3 / 0.4 = 0.75 of darkness, and the light is 1 -
    // 0.75 / 3 = 0.75. The piece itself is no neighbour, so it doesn't darken its own hollows.
    float dark = 0;
    for (const float part : {0.25f, 0.6f, 1.0f}) {
      const float step = reach_ * part;
      const glm::vec3 probe = point + normal * step;
      float nearest = std::max(probe.y, 0.0f);  // the ground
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
    // Bytes that aren't set below count too, because the whole vertex becomes the key to known_.
    Mesh::Vertex vertex{.position = placed.surface.points[corner]};
    for (int axis = 0; axis < 3; ++axis) {
      vertex.normal[axis] = static_cast<int8_t>(std::lround(normal[axis] * 127));
    }
    // Shades above 1 must fit into a byte, so all of them are halved.
    vertex.color[0] = byte(color.r);
    vertex.color[1] = byte(color.g);
    vertex.color[2] = byte(color.b);
    vertex.color[3] = byte(tone.shade / 2);
    // 0 means no slot, so the slots count from 1.
    vertex.slot = static_cast<uint8_t>(tone.slot + 1);
    vertex.part = static_cast<uint8_t>(placed.piece->part);
    vertex.light = byte(LightAt(vertex.position, normal));
    vertex.finish = tone.paint.finish;
    // Offers the next free index, which is kept only if these bytes are new. The same point with
    // another normal is another vertex, so edges stay sharp.
    const auto [found, isNew] =
        known_.try_emplace(std::string(reinterpret_cast<const char*>(&vertex), sizeof vertex),
                           static_cast<int>(mesh_.vertices.size()));
    if (isNew) mesh_.vertices.push_back(vertex);
    return found->second;
  }

  Mesh mesh_;
  float tolerance_ = 0;
  float reach_ = 0;
  std::vector<Placed> placed_;
  std::vector<const Placed*> neighbours_;
  std::unordered_map<std::string, int> known_;  // vertices that are already there, byte by byte
};

}  // namespace

Mesh Recipe::Build() const {
  return MeshBuilder(*this).Build();
}

float Bounds::Radius() const {
  // Half the diagonal, so that a ball around the middle holds the whole box: 2 by 4 by 4 gives 3.
  return glm::length(Size()) / 2;
}

int Mesh::FindPart(std::string_view name) const {
  const auto found = std::ranges::find(parts, name, &Part::name);
  return found == parts.end() ? -1 : static_cast<int>(found - parts.begin());
}

int Mesh::FindSlot(std::string_view name) const {
  const auto found = std::ranges::find(slots, name, &Slot::name);
  return found == slots.end() ? -1 : static_cast<int>(found - slots.begin());
}

void Mesh::Measure() {
  std::vector<glm::vec3> points, low;
  for (const Vertex& vertex : vertices) points.push_back(vertex.position);
  bounds = points.empty() ? Bounds{} : BoundsOf(points);
  for (const glm::vec3& point : points) {
    // A model 0.8 high stands on what is below 0.2; from a height of 1.2 on, the limit stays 0.3.
    if (point.y < std::min(0.3f, bounds.greatest.y * 0.25f)) low.push_back(point);
  }
  // The values of the foot stay as they were when nothing is low or the model reaches into the
  // ground.
  if (low.empty() || bounds.least.y < -0.05f) return;
  const Bounds foot = BoundsOf(low);
  footprint = {foot.Middle().x, foot.Middle().z, foot.Size().x / 2, foot.Size().z / 2};
  // How near its points come to the corners of the rectangle around it: 2 is there, the root of 2 on a disc.
  float nearness = 0;
  for (const glm::vec3& point : low) {
    const glm::vec3 out = glm::abs(point - foot.Middle()) / glm::max(foot.Size() / 2.0f, 1e-3f);
    nearness = std::max(nearness, out.x + out.z);
  }
  // A nearness of 2 gives no rounding and 1.75 gives half of it. A disc, at about 1.41, gets all
  // of it: half the shorter side.
  footRounding = glm::clamp((2 - nearness) / 0.5f, 0.0f, 1.0f) * std::min(footprint.z, footprint.w);
  float covered = 0;
  for (size_t i = 0; i < indices.size(); i += 3) {
    const glm::vec3 &a = points[indices[i]], &b = points[indices[i + 1]], &c = points[indices[i + 2]];
    // The area as seen along the vertical, from the y part of the cross product of two edges.
    // Triangles where that points up count as 0, so a closed shape isn't counted from both sides.
    covered += std::max(((b.z - a.z) * (c.x - a.x) - (b.x - a.x) * (c.z - a.z)) * -0.5f, 0.0f);
  }
  // A covered share of 0.2 or less gives 0, a half gives 0.5, and 0.8 or more gives 1.
  footShade = glm::smoothstep(0.2f, 0.8f, covered / std::max(bounds.Size().x * bounds.Size().z, 1e-3f));
}

}  // namespace engine
