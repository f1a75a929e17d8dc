#include "engine/ui/Interface.h"

#include <algorithm>
#include <span>

#include "engine/base/PerRun.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clearing.h"
#include "engine/ui/Input.h"
#include "engine/ui/WorldCanvas.h"
#include "engine/ui/drawing/Painter.h"

namespace engine {
namespace {

struct State {
  std::vector<Canvas*> canvases;
  std::vector<Interface::Shown> shown;
  std::unique_ptr<Painter> painter;
  int painterLife = 0;
  CallbackList<Painter&> onDrawnOver;
};

}  // namespace

static PerRun<State> state;

namespace {

void Show(SceneObject& object, Rect& rect, const Rect* above, RectScope scope) {
  const auto& parts = rect.Parts();
  for (RectPart* part : parts) {
    if (part->IsRunning()) part->Fit(rect);
  }
  rect.Settle(above);
  if (above) scope.place = scope.place * rect.ToAbove();
  for (RectPart* part : parts) {
    if (!part->IsRunning() && dynamic_cast<Canvas*>(part)) return;  // a canvas that is off shows nothing
    if (part->IsRunning()) part->Enter(scope);
  }
  const bool isAtRest = rect.IsAtRest(scope.place);
  for (RectPart* part : parts) {
    if (!part->IsRunning()) continue;
    part->Arrange(rect);
    if (auto* widget = dynamic_cast<Widget*>(part))
      state->shown.push_back({widget, rect.Own(), scope, isAtRest});
  }
  // Also of those that are off: a view that may not be scrolled still cuts what is outside.
  for (RectPart* part : parts) part->EnterBelow(scope);
  for (SceneObject* child : object.Children()) {
    if (child->IsActive()) Show(*child, Rect::Of(*child), &rect, scope);
  }
}

// Fades the widgets from `first` on together, as far as one of them gets below what must stay readable.
void KeepClear(size_t first) {
  const std::span widgets = std::span(state->shown).subspan(first);
  float openness = 1;
  for (const Interface::Shown& shown : widgets) {
    if (shown.scope.opacity <= 0) continue;
    openness = std::min(openness, Clearing::Openness(shown.scope.place.Around(shown.area)));
  }
  for (Interface::Shown& shown : widgets) shown.scope.opacity *= openness;
}

}  // namespace

void Interface::Listen() {
  const auto add = [](FramePart part, const Callback<>& callback) {
    Frame::On(part).Remove(callback);
    Frame::On(part) += callback;
  };
  add(FramePart::Layout, Callback<>::To<&Interface::Update>());
  add(FramePart::Overlay, Callback<>::To<&Interface::Draw>());
  Input::Listen();
}

CallbackList<Painter&>& Interface::OnDrawnOver() {
  Listen();
  return state->onDrawnOver;
}

void Interface::Add(Canvas& canvas) {
  if (state->canvases.empty()) Listen();
  state->canvases.push_back(&canvas);
}

void Interface::Remove(Canvas& canvas) {
  std::erase(state->canvases, &canvas);
}

void Interface::Update() {
  std::vector<std::pair<Canvas*, Canvas::Start>> roots;
  for (Canvas* canvas : state->canvases) {
    if (canvas->IsNested()) continue;
    if (const auto start = canvas->Begin()) roots.emplace_back(canvas, *start);
  }
  std::ranges::stable_sort(roots, std::greater(), [](const auto& root) { return root.second.distance; });
  state->shown.clear();
  for (const auto& [canvas, start] : roots) {
    const size_t first = state->shown.size();
    Show(canvas->Owner(), canvas->Place(), nullptr, start.scope);
    if (dynamic_cast<WorldCanvas*>(canvas)) KeepClear(first);
  }
  std::ranges::stable_sort(state->shown, {}, [](const Shown& shown) { return shown.scope.order; });
}

const std::vector<Interface::Shown>& Interface::All() {
  return state->shown;
}

bool Interface::Shown::Covers(const glm::vec2& pixel) const {
  return scope.clip.Contains(pixel) && area.Contains(scope.place.ToLocal(pixel));
}

bool Interface::Shown::IsOutside() const {
  constexpr float kOverhang = 60;  // of shadows and long letters, in units
  return !area.IsEmpty() && !scope.place.Around(area.Grown(kOverhang)).Overlaps(scope.clip);
}

Widget* Interface::FindAt(const glm::vec2& pixel) {
  for (size_t i = state->shown.size(); i-- > 0;) {
    const Shown& shown = state->shown[i];
    if (!shown.scope.takesTouches || !shown.widget || !shown.widget->TakesTouches) continue;
    if (shown.widget->IsRunning() && shown.Covers(pixel)) return shown.widget.Get();
  }
  return nullptr;
}

Canvas* Interface::MainCanvas() {
  for (Canvas* canvas : state->canvases) {
    if (!canvas->IsNested() && !dynamic_cast<WorldCanvas*>(canvas)) return canvas;
  }
  return nullptr;
}

int Interface::DrawCallCount() {
  return state->painter ? state->painter->CallCount() : 0;
}

void Interface::Draw() {
  if (!Window::IsSeen()) return;
  if (!state->painter || state->painterLife != Window::Life()) {
    state->painter = std::make_unique<Painter>();
    state->painterLife = Window::Life();
  }
  Painter& painter = *state->painter;
  painter.Begin(Window::Size());
  for (const Shown& shown : state->shown) {
    if (!shown.widget || shown.scope.opacity <= 0 || shown.IsOutside()) continue;
    painter.SetPlace(shown.scope.place, shown.isAtRest);
    painter.SetOpacity(shown.scope.opacity);
    painter.SetGreyness(shown.scope.greyness);
    painter.SetClip(shown.scope.clip);
    shown.widget->Draw(painter, shown.area, shown.widget->Tint * shown.widget->CurrentFade());
  }
  state->onDrawnOver(painter);
  painter.End();
}

}  // namespace engine
