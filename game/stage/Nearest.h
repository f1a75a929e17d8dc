#pragma once

#include <glm/geometric.hpp>
#include <limits>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

// The component nearest to a place, among those that are fit; of equals the first. None when there is none.
template <class T, class IsFit, class PlaceOf>
T* FindNearest(const std::vector<engine::Ref<T>>& candidates, const glm::vec3& position, const IsFit& isFit,
               const PlaceOf& placeOf) {
  T* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (const auto& candidate : candidates) {
    if (!candidate || !isFit(*candidate)) continue;
    const glm::vec3 way = placeOf(*candidate) - position;
    const float distance = glm::dot(way, way);
    if (distance >= least) continue;
    nearest = candidate.Get();
    least = distance;
  }
  return nearest;
}

template <class T, class IsFit>
T* FindNearest(const std::vector<engine::Ref<T>>& candidates, const glm::vec3& position, const IsFit& isFit) {
  return FindNearest(candidates, position, isFit,
                     [](const T& candidate) { return candidate.Owner().Position(); });
}

}  // namespace game
