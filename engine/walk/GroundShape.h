#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"
#include "engine/walk/Footprint.h"

namespace engine {

// A component that covers some of the ground: a box of Width by Depth, a circle of Radius, or a box whose
// corners are round by Radius. It moves, turns and grows with its object.
class GroundShape : public Component {
 public:
  float Width = 0;
  float Depth = 0;
  float Radius = 0;
  float Height = 3;
  glm::vec3 Offset{0};  // of the middle of its floor, in the object's own space

  static auto Fields() {
    return engine::Fields<&GroundShape::Width, &GroundShape::Depth, &GroundShape::Radius,
                          &GroundShape::Height, &GroundShape::Offset>();
  }

  virtual Footprint GetFootprint() const;
};

}  // namespace engine
