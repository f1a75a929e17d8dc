#pragma once

#include "engine/ui/Arrangements.h"

namespace game {

// Gives each cell of a grid its part of the panel around them, however large that is.
// Nothing in the game uses it yet.
class ResizeGridLayoutGroup : public engine::Component {
 public:
  engine::Ref<engine::Rect> layoutRectTransform;
  engine::Ref<engine::Grid> gridLayoutGroup;
  float widthRatio = 1;
  float heightRatio = 1;

  static engine::FieldList<ResizeGridLayoutGroup> Fields();

  void OnEnabled() override { StartTask(Resize()); }

 private:
  engine::FrameTask Resize();
};

}  // namespace game
