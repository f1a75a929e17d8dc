#include "engine/ui/TapTarget.h"

#include "engine/scene/Frame.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

using Shown = Interface::Shown;

bool IsNamed(const SceneObject& object, const std::string& name) {
  const std::string path = object.Path();
  return path == name || path.ends_with("/" + name);
}

// The object of that name that the widget belongs to.
const SceneObject* FindNamed(const Widget& widget, const std::string& name) {
  for (const SceneObject* object = &widget.Owner(); object; object = object->Parent()) {
    if (IsNamed(*object, name)) return object;
  }
  return nullptr;
}

// A smaller button that lies on another one, or beside it, is pressed by its own name.
bool IsOfOtherButton(const Widget& widget, const SceneObject& button) {
  const SceneObject* object = &widget.Owner();
  while (object != &button && !object->Find<Button>()) object = object->Parent();
  return object != &button;
}

bool IsWithin(const SceneObject& object, const SceneObject& whole) {
  return &object == &whole || object.IsBelow(whole);
}

// From the middle outwards: something small may lie on it.
std::optional<glm::vec2> FindFreePoint(const Shown& shown, const SceneObject& target, const Widget*& cover) {
  for (const float reach : {0.0f, 0.2f, 0.35f, 0.45f}) {
    for (const glm::vec2 way :
         {glm::vec2(0, 1), {0, -1}, {1, 0}, {-1, 0}, {1, 1}, {-1, -1}, {1, -1}, {-1, 1}}) {
      const glm::vec2 pixel = shown.scope.place * (shown.area.Middle() + shown.area.Size() * way * reach);
      if (!shown.Covers(pixel)) continue;
      const Widget* front = Interface::FindAt(pixel);
      if (front && IsWithin(front->Owner(), target)) return pixel;
      if (front) cover = front;
    }
  }
  return std::nullopt;
}

// Moves the lists that it stands in, as a finger would. Tells whether there was one.
bool ScrollTo(const SceneObject& target) {
  bool hasScrolled = false;
  for (SceneObject* above = target.Parent(); above; above = above->Parent()) {
    auto* list = above->Find<ScrollView>();
    Rect* place = list ? Rect::Find(target) : nullptr;
    if (!place) continue;
    list->Reveal(*place);
    hasScrolled = true;
  }
  return hasScrolled;
}

// `outOfReach` is what has that name and can't be touched where it is.
TapTarget LookFor(const std::string& name, const SceneObject*& outOfReach) {
  Frame::Glimpse();
  Interface::Update();
  outOfReach = nullptr;
  const Widget* cover = nullptr;
  const auto& all = Interface::All();
  for (size_t i = all.size(); i-- > 0;) {
    const Shown& shown = all[i];
    const SceneObject* target = shown.scope.opacity > 0.01f ? FindNamed(*shown.widget, name) : nullptr;
    if (!target) continue;
    const auto* button = target->Find<Button>();
    if (button && IsOfOtherButton(*shown.widget, *target)) continue;
    if (button && !button->CanBePressed()) return {.refusal = name + " doesn't answer now"};
    if (const auto pixel = FindFreePoint(shown, *target, cover)) return {.position = *pixel};
    outOfReach = target;
  }
  if (cover) return {.refusal = name + " is covered by " + cover->Owner().Path()};
  return {.refusal = outOfReach ? name + " is off the screen, or takes no touches"
                                : "there is no " + name + " to be seen now"};
}

}  // namespace

TapTarget TapTarget::Find(const std::string& name) {
  const SceneObject* outOfReach = nullptr;
  const TapTarget found = LookFor(name, outOfReach);
  const bool isElsewhere = !found.refusal.empty() && outOfReach && ScrollTo(*outOfReach);
  return isElsewhere ? LookFor(name, outOfReach) : found;
}

}  // namespace engine
