#pragma once

#include <glm/vec2.hpp>

#include "engine/ui/drawing/FlatTransform.h"

namespace engine {

// What the interface has to fill, in pixels from the lower left corner.
class Screen {
 public:
  // The window's size; without a window that of a usual phone, unless a test says otherwise.
  static glm::vec2 Size();
  static void SetSize(const glm::ivec2& size);

  // The part that no notch and no round corner takes away: all of a window.
  static Region SafeArea() { return {{0, 0}, Size()}; }
};

}  // namespace engine
