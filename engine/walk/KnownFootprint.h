#pragma once

#include "engine/walk/GroundShape.h"

namespace engine {

// What a shape covers of the ground, worked out anew only when its object has moved or it has other measures:
// nearly all stand still, and there are hundreds.
class KnownFootprint {
 public:
  explicit KnownFootprint(const GroundShape& shape)
      : shape_(&shape), measures_(shape), footprint_(shape.GetFootprint()) {}

  // Looks once more. False when nothing has changed.
  bool Follow() {
    const Measures now(*shape_);
    if (now == measures_) return false;
    measures_ = now;
    const Footprint footprint = shape_->GetFootprint();
    return std::exchange(footprint_, footprint) != footprint;
  }
  const Footprint& Get() const { return footprint_; }

 private:
  struct Measures {
    explicit Measures(const GroundShape& shape)
        : matrixVersion(shape.Owner().MatrixVersion()),
          offset(shape.Offset),
          width(shape.Width),
          depth(shape.Depth),
          radius(shape.Radius),
          height(shape.Height) {}
    bool operator==(const Measures&) const = default;

    uint32_t matrixVersion;
    glm::vec3 offset;
    float width;
    float depth;
    float radius;
    float height;
  };

  const GroundShape* shape_;
  Measures measures_;
  Footprint footprint_;
};

}  // namespace engine
