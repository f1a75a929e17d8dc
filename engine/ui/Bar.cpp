#include "engine/ui/Bar.h"

#include "engine/ui/drawing/Painter.h"

namespace engine {
namespace {

const Registered<Bar> registeredBar;
const Registered<Ring> registeredRing;

}  // namespace

void Bar::Draw(Painter& painter, const Region& area, const Color& tint) {
  if (Value <= 0) return;
  const glm::vec2 size = area.Size();
  const float thickness = std::min(size.x, size.y);
  const float length = glm::mix(thickness, std::max(size.x, size.y), std::min(Value, 1.0f));
  const glm::vec2 filled = size.x >= size.y ? glm::vec2(length, thickness) : glm::vec2(thickness, length);
  painter.DrawPlate({area.min, area.min + filled}, {.color = tint, .radius = thickness / 2});
}

void Ring::Draw(Painter& painter, const Region& area, const Color& tint) {
  const float radius = std::min(area.Size().x, area.Size().y) / 2;
  painter.DrawRing(area.Middle(), radius, Width, std::min(Value, 1.0f), tint);
}

}  // namespace engine
