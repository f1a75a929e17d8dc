#pragma once

#include "engine/ui/Canvas.h"

namespace engine {

// Widgets that stand over a place in the world, the one of their object: a bubble over somebody, a price on a
// pad. Always upright and of the same size as those on the screen, hidden behind nothing, and below every
// other canvas.
class WorldCanvas : public Canvas {
 public:
  bool Fades = true;  // before it gets below a Clearing; not so what is said but once

  // Each child by itself: they have no plate in common. It also steps aside, beside what it would get below.
  bool FadesByLine = false;

  bool StaysWhole = false;  // while its place can be seen, no edge of the screen cuts it

  static auto Fields() {
    return Canvas::Fields() +
           engine::Fields<&WorldCanvas::Fades, &WorldCanvas::FadesByLine, &WorldCanvas::StaysWhole>();
  }

  // That of the first canvas that fills the screen.
  float ScaleFactor() const override;
  std::optional<Start> Begin() override;
  void Fit(Rect& /*rect*/) override {}
};

}  // namespace engine
