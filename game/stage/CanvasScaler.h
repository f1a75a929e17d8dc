#pragma once

#include "engine/ui/Canvas.h"

namespace game {

// Lets the canvas of its object go by the height of the screen, and on a narrow one mostly by the width, so
// that nothing gets out of sight.
class CanvasScaler : public engine::Component {
 public:
  static engine::FieldList<CanvasScaler> Fields() { return {}; }

  void OnCreated() override { UpdateCanvasScaler(); }
  void OnUpdate() override { UpdateCanvasScaler(); }

 private:
  void UpdateCanvasScaler();
};

}  // namespace game
