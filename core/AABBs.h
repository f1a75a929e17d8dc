#pragma once

#include "engine/ui/drawing/FlatTransform.h"

namespace core {

// Upright rectangles on the screen.
class AABBs {
 public:
  static bool ApproximatelyZero(const engine::Region& region) {
    constexpr float kEpsilon = 1e-6f;
    const glm::vec2 size = region.Size();
    return std::abs(size.x) < kEpsilon && std::abs(size.y) < kEpsilon;
  }

  // Mirrored at the line with that height.
  static engine::Region FlipY(const engine::Region& region, float about) {
    return {{region.min.x, 2 * about - region.max.y}, {region.max.x, 2 * about - region.min.y}};
  }
};

}  // namespace core
