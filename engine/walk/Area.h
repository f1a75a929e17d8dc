#pragma once

#include <vector>

#include "engine/walk/GroundShape.h"

namespace engine {

class Body;

// Tells the components of its own object who comes in and who goes, by OnAreaEntered and OnAreaLeft, once a
// physics step. Whoever is inside when it is switched on has just entered; when it is switched off it says
// nothing. A body that is switched off or destroyed inside has left.
class Area : public GroundShape {
 public:
  // Where to stand for something: areas lie before what they belong to. What has none stands in nobody's way.
  static glm::vec3 PlaceFor(const SceneObject& thing);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class Areas;

  std::vector<Ref<Body>> visitors_;
};

}  // namespace engine
