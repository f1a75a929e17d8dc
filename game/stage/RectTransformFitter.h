#pragma once

#include "engine/scene/Component.h"

namespace game {

// Lets a widget be exactly as high as what it is anchored to, however high it was drawn.
// Nothing in the game uses it yet.
class RectTransformFitter : public engine::Component {
 public:
  static engine::FieldList<RectTransformFitter> Fields() { return {}; }

  void OnStart() override;
};

}  // namespace game
