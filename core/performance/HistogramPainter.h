#pragma once

#include "core/Colors.h"
#include "core/performance/Histogram.h"
#include "core/performance/MeGUI.h"

namespace core {

// Draws a histogram where MeGUI draws: the newest sample at the right edge.
class HistogramPainter {
 public:
  using Region = engine::Region;
  using Draw = Histogram::Draw;

  explicit HistogramPainter(const Histogram& histogram) : histogram_(histogram) {}

  void DrawOnGUI(Region region, Draw flags, Color32 line = Colors::Green,
                 Color32 background = Colors::Background) const;
  void DrawMeanLine(const Region& bounds, Color32 color) const;
  void DrawStdDevLine(const Region& bounds, Color32 color) const;

 private:
  void DrawRange(const Region& plot, Draw flags, Color32 line) const;
  template <class Height>
  void DrawCurve(const Region& bounds, int count, Color32 color, Height height) const;

  const Histogram& histogram_;
};

}  // namespace core
