#pragma once

#include "engine/ui/Widget.h"

namespace engine {

// The filled part of a bar, round at both ends. It grows to the right, or upwards when it is higher than
// wide.
class Bar : public Widget {
 public:
  float Value = 0;  // 1 is full

  static auto Fields() { return Widget::Fields() + engine::Fields<&Bar::Value>(); }

  void Draw(Painter& painter, const Region& area, const Color& tint) override;
};

// A bar bent to a circle: it grows clockwise from the top.
class Ring : public Widget {
 public:
  float Value = 1;
  float Width = 14;

  static auto Fields() { return Widget::Fields() + engine::Fields<&Ring::Value, &Ring::Width>(); }

  void Draw(Painter& painter, const Region& area, const Color& tint) override;
};

}  // namespace engine
