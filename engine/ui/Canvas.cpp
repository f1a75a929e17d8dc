#include "engine/ui/Canvas.h"

#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

const Registered<Canvas> registeredCanvas;

}  // namespace

float Canvas::ScaleFactor() const {
  const glm::vec2 scale = Screen::Size() / Reference;
  const float wanted = Match ? glm::mix(scale.x, scale.y, *Match) : std::min(scale.x, scale.y);
  return LeastWidth > 0 ? std::min(wanted, Screen::Size().x / LeastWidth) : wanted;
}

Canvas* Canvas::Above(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    if (auto* canvas = at->Find<Canvas>()) return canvas;
  }
  return nullptr;
}

bool Canvas::IsNested() const {
  return Owner().Parent() && Rect::Find(*Owner().Parent());
}

std::optional<Canvas::Start> Canvas::Begin() {
  const float scale = ScaleFactor();
  const glm::vec2 size = Screen::Size();
  return Start{{.place = {{scale, 0}, {0, scale}, size * Place().PivotPoint()}, .clip = {{0, 0}, size}}};
}

void Canvas::Fit(Rect& rect) {
  if (IsNested()) return;
  const float scale = ScaleFactor();
  const glm::vec2 size = Screen::Size();
  rect.Size = size / scale;
  const glm::vec3 place(size * rect.PivotPoint(), 0);
  if (Owner().LocalPosition() != place) Owner().SetPosition(place);
  if (Owner().LocalScale() != glm::vec3(scale)) Owner().SetLocalScale(glm::vec3(scale));
}

void Canvas::Enter(RectScope& scope) {
  if (Order) scope.order = *Order;
}

void Canvas::OnEnabled() {
  Interface::Add(*this);
}

void Canvas::OnDisabled() {
  Interface::Remove(*this);
}

}  // namespace engine
