/*
 * Turns the place of a touch into a value, tells those who listen, and sets the bar and the knob
 * to match.
 */
#include "engine/ui/Slider.h"

#include "engine/base/Text.h"
#include "engine/ui/Group.h"

namespace engine {
namespace {

const Registered<Slider> registeredSlider;

}  // namespace

void Slider::Set(float value) {
  const float wanted = glm::clamp(IsWhole ? std::round(value) : value, Least, std::max(Least, Greatest));
  if (wanted == Value) return;
  Value = wanted;
  // An action may destroy this slider; onChange_ is then left alone.
  const Ref<Slider> self = this;
  Action::RunAll(Changed, ToText(Value));
  if (self) onChange_(wanted);
}

void Slider::Follow(const Touch& touch) {
  if (!Interactable || !Group::IsInteractable(Owner())) return;
  Rect& rect = Place();
  const Region own = rect.Own();
  // Local places count from the pivot: with a width of 200 around the middle, x = 50 gives 0.75.
  const float part = (rect.ToLocal(touch.position).x - own.min.x) / own.Size().x;
  Set(glm::mix(Least, Greatest, glm::clamp(part, 0.0f, 1.0f)));
}

void Slider::Arrange(Rect& /*rect*/) {
  const float part = Greatest > Least ? (Value - Least) / (Greatest - Least) : 0;
  if (Filled) Filled->Value = part;
  if (Knob) Knob->Anchor = {{part, 0.5f}, {part, 0.5f}};
}

}  // namespace engine
