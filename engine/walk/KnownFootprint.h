#pragma once

#include "engine/walk/GroundShape.h"

namespace engine {

// What a shape covers of the ground, worked out anew only when its object has moved or it has other measures:
// nearly all stand still, and there are hundreds.
class KnownFootprint {
 public:
  explicit KnownFootprint(const GroundShape& shape) : shape_(&shape) { Follow(); }

  // Looks once more. False when nothing has changed.
  bool Follow() {
    const Measures now{shape_->Owner().Matrix(), shape_->Offset, shape_->Width,
                       shape_->Depth,            shape_->Radius, shape_->Height};
    if (now == measures_) return false;
    measures_ = now;
    const Footprint footprint = shape_->GetFootprint();
    return std::exchange(footprint_, footprint) != footprint;
  }
  const Footprint& Get() const { return footprint_; }

 private:
  struct Measures {
    glm::mat4 matrix{0};
    glm::vec3 offset{0};
    float width = 0;
    float depth = 0;
    float radius = 0;
    float height = 0;
    bool operator==(const Measures&) const = default;
  };

  const GroundShape* shape_;
  Measures measures_;
  Footprint footprint_;
};

}  // namespace engine
