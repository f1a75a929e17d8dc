#pragma once

#include <glm/glm.hpp>

#include "engine/base/Object.h"

namespace engine {

// Whoever the player steers just now, as a script sees it.
class ISteered {
 public:
  virtual ~ISteered() = default;
  virtual glm::vec3 SteeredPosition() const = 0;
  // How the stick must be held to get to a place on the ground, around what stands in between.
  virtual glm::vec2 StickTowards(const glm::vec3& place) const = 0;

  static ISteered* Current();
  static void SetCurrent(Ref<ISteered> steered);
};

}  // namespace engine
