/*
 * Lays out the canvases into one flat list of widgets, which drawing and the search for touches
 * share. Update takes the root canvases, the farthest first; Show walks down each tree and appends
 * its widgets, then signs in the world fade or move, and a sort by order ends it. In a frame that
 * is unseen the list is only marked as old, and UpToDate renews it for the first who asks. Draw
 * goes through the list from the front and FindAt from the back, so what is drawn last gets the
 * touch.
 */
#include "engine/ui/Interface.h"

#include <algorithm>
#include <span>

#include "engine/base/PerRun.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clearing.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/WorldCanvas.h"
#include "engine/ui/drawing/Painter.h"

namespace engine {
namespace {

// What is off the screen is laid out in one of so many frames, in case it has grown.
constexpr int kRareFrames = 10;
constexpr float kGrowth = 100;  // in pixels, until it is noticed

struct Root {
  Canvas* canvas;
  bool isInWorld;
  std::optional<Region> reach = {};  // of all its widgets, from where it stands; none before it was laid out
};

struct State {
  std::vector<Root> canvases;
  std::vector<Interface::Shown> shown;
  bool isOld = false;
  size_t updates = 0;
  std::unique_ptr<Painter> painter;
  int painterLife = 0;
  CallbackList<Painter&> onDrawnOver;
};

}  // namespace

static PerRun<State> state;

namespace {

// The order of the passes matters. All parts fit the rect before it settles, and all change the
// scope before any is arranged, so a group also holds for a widget that stands before it among the
// parts. The scope is a copy: what is changed here reaches the children but no sibling.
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
    if (Widget* widget = part->AsWidget()) state->shown.push_back({widget, rect.Own(), scope, isAtRest});
  }
  // Also of those that are off: a view that may not be scrolled still cuts what is outside.
  for (RectPart* part : parts) part->EnterBelow(scope);
  for (SceneObject* child : object.Children()) {
    if (child->IsActive()) Show(*child, Rect::Of(*child), &rect, scope);
  }
}

// Of a text only its letters count: most signs have room for longer ones.
Region SeenOf(const Interface::Shown& shown) {
  auto* text = dynamic_cast<Label*>(shown.widget.Get());
  return shown.scope.place.Around(text ? text->TextRegion() : shown.area);
}

// The text is only measured when its whole area is not fully open.
float OpennessOf(const Interface::Shown& shown, float scale) {
  const float whole = Clearing::Openness(shown.scope.place.Around(shown.area), scale);
  return whole < 1 ? Clearing::Openness(SeenOf(shown), scale) : whole;
}

// Fades the widgets from `first` on together, as far as one of them gets below what must stay readable.
void KeepClear(std::span<Interface::Shown> widgets) {
  float openness = 1;
  for (const Interface::Shown& shown : widgets) {
    // What can't be seen anyway must not make the others fade.
    if (shown.scope.opacity <= 0) continue;
    openness = std::min(openness, OpennessOf(shown, widgets.front().scope.place.Scale()));
  }
  // With an openness of 1, 0.4 and 0.7, all three are multiplied by 0.4.
  for (Interface::Shown& shown : widgets) shown.scope.opacity *= openness;
}

// All that is seen of a sign.
Region SeenOf(std::span<const Interface::Shown> widgets) {
  // Needs at least one widget; Update makes no sign without any.
  Region sign = SeenOf(widgets.front());
  for (const Interface::Shown& shown : widgets) {
    const Region seen = SeenOf(shown);
    sign = {glm::min(sign.min, seen.min), glm::max(sign.max, seen.max)};
  }
  return sign;
}

// Whether it has.
bool StepAside(std::span<Interface::Shown> widgets) {
  // A way of (0.3, -0.4) rounds to nothing, and then the sign counts as not having moved.
  const glm::vec2 way = glm::round(Clearing::WayBeside(SeenOf(widgets)));
  for (Interface::Shown& shown : widgets) shown.scope.place.origin += way;
  return way != glm::vec2(0);
}

// Climbs to the child of the sign that holds the widget. From a widget on the sign itself it goes
// on up to the topmost object, so all of those share one line.
const SceneObject* LineOf(const Interface::Shown& shown, const SceneObject& sign) {
  const SceneObject* line = &shown.widget->Owner();
  while (line->Parent() && line->Parent() != &sign) line = line->Parent();
  return line;
}

// Cuts the widgets into runs of one line and fades each run by itself. This relies on Show having
// listed each subtree without a gap. A run holds at least its first widget, so the loop ends.
void KeepLinesClear(std::span<Interface::Shown> widgets, const SceneObject& sign) {
  while (!widgets.empty()) {
    const auto isOfFirst = [&, line = LineOf(widgets.front(), sign)](const Interface::Shown& shown) {
      return LineOf(shown, sign) == line;
    };
    const auto end = std::ranges::find_if_not(widgets, isOfFirst);
    const auto count = static_cast<size_t>(end - widgets.begin());
    KeepClear(widgets.first(count));
    widgets = widgets.subspan(count);
  }
}

// Keeps indices instead of a span, because the list still grows, and may move in memory, while
// later canvases are laid out.
struct Sign {
  const WorldCanvas* canvas;
  size_t first;
  size_t count;

  std::span<Interface::Shown> Widgets() const { return std::span(state->shown).subspan(first, count); }
};

// One that steps aside may come to stand on another. What lies below all others leaves it that place.
void LeavePlaceTo(const Sign& stepped, std::span<const Sign> signs) {
  const RectScope& above = stepped.Widgets().front().scope;
  const Region place = SeenOf(stepped.Widgets());
  for (const Sign& sign : signs) {
    const std::span<Interface::Shown> widgets = sign.Widgets();
    // Passes over the sign itself and those of equal order; only what is strictly below gives way.
    if (widgets.front().scope.order >= above.order) continue;
    const float openness = Clearing::OpennessBelow(place, above.place.Scale(), SeenOf(widgets));
    for (Interface::Shown& shown : widgets) shown.scope.opacity *= openness;
  }
}

void MakeWay(std::span<const Sign> signs) {
  for (const Sign& sign : signs) {
    if (!sign.canvas->FadesByLine) {
      KeepClear(sign.Widgets());
      continue;
    }
    // Steps first, so that the lines are then measured where they have come to stand.
    if (StepAside(sign.Widgets())) LeavePlaceTo(sign, signs);
    KeepLinesClear(sign.Widgets(), sign.canvas->Owner());
  }
}

// As are half of the signs in a store.
bool IsOffScreen(const Root& root, const RectScope& scope) {
  // Without a reach from an earlier layout nothing can be said, so the canvas is laid out.
  if (!root.isInWorld || !root.reach) return false;
  const glm::vec2 place = scope.place.origin;
  // The reach is relative to the origin and so still fits after the sign has moved: from -50 to 50
  // at 1000 it means 950 to 1050, before the growth is added.
  return !Region{place + root.reach->min, place + root.reach->max}.Grown(kGrowth).Overlaps(scope.clip);
}

Region ReachOf(std::span<const Interface::Shown> widgets, const glm::vec2& place) {
  Region reach;
  for (const Interface::Shown& shown : widgets) {
    const Region around = shown.scope.place.Around(shown.area);
    reach = {glm::min(reach.min, around.min - place), glm::max(reach.max, around.max - place)};
  }
  return reach;
}

// While nobody sees the game, it waits until somebody asks.
void KeepUp() {
  state->isOld = true;
  if (!Frame::IsUnseen()) Interface::Update();
}

// The list is the live one; the next update clears and refills it, so a reference must not be used
// across one.
const std::vector<Interface::Shown>& UpToDate() {
  if (state->isOld) {
    Frame::Glimpse();
    Interface::Update();
  }
  return state->shown;
}

}  // namespace

void Interface::Listen() {
  const auto add = [](FramePart part, const Callback<>& callback) {
    // Removed first, so that calling this again leaves each callback in once.
    Frame::On(part).Remove(callback);
    Frame::On(part) += callback;
  };
  add(FramePart::Layout, Callback<>::To<&KeepUp>());
  add(FramePart::Overlay, Callback<>::To<&Interface::Draw>());
  Input::Listen();
}

CallbackList<Painter&>& Interface::OnDrawnOver() {
  Listen();
  return state->onDrawnOver;
}

void Interface::Add(Canvas& canvas) {
  if (state->canvases.empty()) Listen();
  state->canvases.push_back({&canvas, dynamic_cast<WorldCanvas*>(&canvas) != nullptr});
}

void Interface::Remove(Canvas& canvas) {
  std::erase_if(state->canvases, [&](const Root& root) { return root.canvas == &canvas; });
}

void Interface::Update() {
  state->isOld = false;
  ++state->updates;
  Clearing::BeginPicture();
  // Holds a copy of the root, since code of the widgets runs during the layout and could add or
  // remove canvases.
  struct Due {
    Root root;
    size_t index;
    Canvas::Start start;
  };
  std::vector<Due> roots;
  for (size_t i = 0; i < state->canvases.size(); ++i) {
    const Root& root = state->canvases[i];
    if (root.canvas->IsNested()) continue;
    const auto start = root.canvas->Begin();
    // The turns are spread out: the canvas at index 3 has its own in updates 7, 17 and 27, its
    // neighbour at 4 one update earlier.
    const bool isItsTurn = (state->updates + i) % kRareFrames == 0;
    if (start && (isItsTurn || !IsOffScreen(root, start->scope))) roots.push_back({root, i, *start});
  }
  // Of two with equal order the nearer one comes later, and so is drawn over the other.
  std::ranges::stable_sort(roots, std::greater(), [](const Due& due) { return due.start.distance; });
  state->shown.clear();
  std::vector<Sign> signs;
  for (const auto& [root, index, start] : roots) {
    const size_t first = state->shown.size();
    Show(root.canvas->Owner(), root.canvas->Place(), nullptr, start.scope);
    if (!root.isInWorld) continue;
    const std::span widgets = std::span(state->shown).subspan(first);
    const auto& sign = static_cast<const WorldCanvas&>(*root.canvas);
    // The index may by now belong to another canvas, or to none.
    const bool isStillThere = index < state->canvases.size() && state->canvases[index].canvas == root.canvas;
    // Measured before the signs step aside, so their step is not part of the reach.
    if (isStillThere) state->canvases[index].reach = ReachOf(widgets, start.scope.place.origin);
    if (sign.Fades && !widgets.empty()) signs.push_back({&sign, first, widgets.size()});
  }
  // Only now all stands where the signs have to make way for it.
  MakeWay(signs);
  // Stable, so within one order parents stay before their children and far canvases before near
  // ones.
  std::ranges::stable_sort(state->shown, {}, [](const Shown& shown) { return shown.scope.order; });
}

size_t Interface::LayoutCount() {
  return state->updates;
}

const std::vector<Interface::Shown>& Interface::All() {
  return UpToDate();
}

bool Interface::Shown::Covers(const glm::vec2& pixel) const {
  // The clip is in pixels, but the area is in the widget's own units, so the point is taken back
  // for that one.
  return scope.clip.Contains(pixel) && area.Contains(scope.place.ToLocal(pixel));
}

bool Interface::Shown::IsOutside() const {
  constexpr float kOverhang = 60;  // of shadows and long letters, in units
  // An empty area tells nothing about where something is drawn, so it never counts as outside.
  return !area.IsEmpty() && !scope.place.Around(area.Grown(kOverhang)).Overlaps(scope.clip);
}

Widget* Interface::FindAt(const glm::vec2& pixel) {
  const auto& all = UpToDate();
  for (size_t i = all.size(); i-- > 0;) {
    const Shown& shown = all[i];
    if (!shown.scope.takesTouches || !shown.widget || !shown.widget->TakesTouches) continue;
    // Asked again here, because the widget may have been turned off since the layout.
    if (shown.widget->IsRunning() && shown.Covers(pixel)) return shown.widget.Get();
  }
  return nullptr;
}

Canvas* Interface::MainCanvas() {
  for (const Root& root : state->canvases) {
    if (!root.isInWorld && !root.canvas->IsNested()) return root.canvas;
  }
  return nullptr;
}

int Interface::DrawCallCount() {
  return state->painter ? state->painter->CallCount() : 0;
}

void Interface::Draw() {
  if (!Window::IsSeen()) return;
  // One painter serves until the window's life number changes; then a new one is made.
  if (!state->painter || state->painterLife != Window::Life()) {
    state->painter = std::make_unique<Painter>();
    state->painterLife = Window::Life();
  }
  Painter& painter = *state->painter;
  painter.Begin(Window::Size());
  if (Frame::IsUnseen()) {  // some stand where others had their place a frame before, and there was none
    Update();
    // Marked as old again on purpose: UpToDate just below then lays everything out a second time,
    // with the places of the first to go by.
    state->isOld = true;
  }
  for (const Shown& shown : UpToDate()) {
    if (!shown.widget || shown.scope.opacity <= 0 || shown.IsOutside()) continue;
    painter.SetPlace(shown.scope.place, shown.isAtRest);
    painter.SetOpacity(shown.scope.opacity);
    painter.SetDull(shown.scope.isDull);
    painter.SetClip(shown.scope.clip);
    shown.widget->Draw(painter, shown.area, shown.widget->Tint * shown.widget->CurrentFade());
  }
  // Before the painter ends, so that what listeners draw comes over all widgets in the same
  // picture.
  state->onDrawnOver(painter);
  painter.End();
}

}  // namespace engine
