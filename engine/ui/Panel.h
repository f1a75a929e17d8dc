#pragma once

#include <optional>

#include "engine/ui/Widget.h"

namespace engine {

// A plate with round corners that lies on the picture, or, when it isn't raised, a flat patch of colour.
class Panel : public Widget {
 public:
  float Radius = 36;
  // How far it stands out: that much of its darker side is seen below, and it throws a soft shadow.
  float Raised = 7;
  std::optional<Color> Side;  // a darker shade of its own colour when nothing else is said

  static auto Fields() {
    return Widget::Fields() + engine::Fields<&Panel::Radius, &Panel::Raised, &Panel::Side>();
  }

  // Pressed down: 1 for flat on the ground.
  float Sunk = 0;

  void Draw(Painter& painter, const Region& area, const Color& tint) override;
};

}  // namespace engine
