#pragma once

#include "engine/ui/RectPart.h"

namespace engine {

class Painter;

// Something of the interface that is seen, and that touches don't go through.
class Widget : public RectPart {
 public:
  Color Tint{1, 1, 1, 1};
  bool TakesTouches = true;

  static auto Fields() { return engine::Fields<&Widget::Tint, &Widget::TakesTouches>(); }

  Widget* AsWidget() final { return this; }

  // Multiplies its colours, from now on or over a time that doesn't stand still with the game's.
  void FadeTo(const Color& tint, float seconds = 0);
  Color CurrentFade() const;

  // `area` in its own space. `tint` is its own with the fade.
  virtual void Draw(Painter& painter, const Region& area, const Color& tint) = 0;

 private:
  Color fadeFrom_{1, 1, 1, 1};
  Color fadeTo_{1, 1, 1, 1};
  double fadeStart_ = 0;
  float fadeSeconds_ = 0;
};

}  // namespace engine
