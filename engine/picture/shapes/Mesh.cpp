/*
 * Finds parts and slots by name, giving -1 for unknown ones, and measures a finished mesh: first
 * its bounds, then from its lowest points the shape and darkness of its contact with the ground.
 */
#include "engine/picture/shapes/Mesh.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine {

Bounds Bounds::Around(const std::vector<glm::vec3>& points) {
  // Starts inside out so that the first point sets both ends. An empty list comes back like this,
  // so callers check for it.
  Bounds bounds{glm::vec3(1e9f), glm::vec3(-1e9f)};
  for (const glm::vec3& point : points) {
    bounds.least = glm::min(bounds.least, point);
    bounds.greatest = glm::max(bounds.greatest, point);
  }
  return bounds;
}

float Bounds::Radius() const {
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
  bounds = points.empty() ? Bounds{} : Bounds::Around(points);
  for (const glm::vec3& point : points) {
    if (point.y < std::min(0.3f, bounds.greatest.y * 0.25f)) low.push_back(point);
  }
  // What hangs or reaches below the ground keeps an empty footprint.
  if (low.empty() || bounds.least.y < -0.05f) return;
  const Bounds foot = Bounds::Around(low);
  footprint = {foot.Middle().x, foot.Middle().z, foot.Size().x / 2, foot.Size().z / 2};
  // How near its points come to the corners of the rectangle around it: 2 is there, the root of 2 on a disc.
  float nearness = 0;
  for (const glm::vec3& point : low) {
    const glm::vec3 out = glm::abs(point - foot.Middle()) / glm::max(foot.Size() / 2.0f, 1e-3f);
    nearness = std::max(nearness, out.x + out.z);
  }
  // A nearness of 1.75 rounds by half of the shorter half size.
  footRounding = glm::clamp((2 - nearness) / 0.5f, 0.0f, 1.0f) * std::min(footprint.z, footprint.w);
  float covered = 0;
  for (size_t i = 0; i < indices.size(); i += 3) {
    const glm::vec3 &a = points[indices[i]], &b = points[indices[i + 1]], &c = points[indices[i + 2]];
    // Counts only triangles that face down, by their area seen from above, so tops don't count the
    // same ground again.
    covered += std::max(((b.z - a.z) * (c.x - a.x) - (b.x - a.x) * (c.z - a.z)) * -0.5f, 0.0f);
  }
  footShade = glm::smoothstep(0.2f, 0.8f, covered / std::max(bounds.Size().x * bounds.Size().z, 1e-3f));
}

}  // namespace engine
