#pragma once

#include <vector>

#include "engine/ui/Widget.h"

namespace game {

// A bar of cells, one for each step: those that were bought, the one that comes next, and the rest.
class LevelBar : public engine::Component {
 public:
  std::vector<engine::Ref<engine::Widget>> cells;  // all but the last; as many as are needed are shown
  engine::Ref<engine::Widget> tail;                // the last one
  engine::Color emptyColor;
  engine::Color nextColor;
  engine::Color filledColor;

  static engine::FieldList<LevelBar> Fields();

  // Without `isNextMarked` what the next purchase brings belongs to another bar.
  void Show(int current, int max, bool isNextMarked);
};

}  // namespace game
