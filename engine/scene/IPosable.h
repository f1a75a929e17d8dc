#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <string_view>

namespace engine {

// How far a part has moved from where it was modelled.
struct PartPose {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};
  glm::vec3 scale{1};
};

// Something whose parts an animator moves: the limbs of a person, the lid of a box. Parts are no scene
// objects, so that a crowd stays cheap.
class IPosable {
 public:
  virtual ~IPosable() = default;
  // -1 when there is no such part.
  virtual int FindPart(std::string_view name) const = 0;
  virtual void PosePart(int part, const PartPose& pose) = 0;
  virtual bool IsInSight() const { return true; }
};

}  // namespace engine
