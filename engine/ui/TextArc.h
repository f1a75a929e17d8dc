#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Bends the text on the same object, a single line, along an arc.
class TextArc : public Component {
 public:
  float arcDegrees = 25;  // that the whole text spans
  bool curveUp = true;    // its middle is the highest

  static auto Fields() { return engine::Fields<&TextArc::arcDegrees, &TextArc::curveUp>(); }

  // 0 for a text that stays straight, below 0 for one whose middle is the lowest.
  static float Of(const SceneObject& object);
};

}  // namespace engine
