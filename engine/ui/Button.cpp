#include "engine/ui/Button.h"

#include "engine/scene/Time.h"
#include "engine/ui/Group.h"
#include "engine/ui/Panel.h"

namespace engine {
namespace {

const Registered<Button> registeredButton;

}  // namespace

const Color& ButtonColors::Of(ButtonState state) const {
  switch (state) {
    case ButtonState::Highlighted: return Highlighted;
    case ButtonState::Pressed: return Pressed;
    case ButtonState::Selected: return Selected;
    case ButtonState::Disabled: return Disabled;
    default: return Normal;
  }
}

bool Button::CanBePressed() const {
  return IsRunning() && Interactable && Group::IsInteractable(Owner());
}

void Button::Click() {
  const Ref<Button> self = this;  // what it does may be its end
  Action::RunAll(Clicked);
  if (self) onClick_();
}

void Button::OnPressed(const Touch& /*touch*/) {
  isHeld_ = CanBePressed();
}

void Button::OnReleased(const Touch& /*touch*/) {
  isHeld_ = false;
}

void Button::OnClicked(const Touch& /*touch*/) {
  if (CanBePressed()) Click();
}

void Button::OnEnabled() {
  if (!Face) Face = Find<Widget>();
  isHeld_ = false;
  depth_.value = depth_.target = depth_.velocity = 0;
  Sink(0);
  state_ = FindState();
  ShowState(state_, true);
}

void Button::OnDisabled() {
  isHeld_ = false;
  Sink(0);
}

ButtonState Button::FindState() const {
  if (!Interactable) return ButtonState::Disabled;
  return isHeld_ ? ButtonState::Pressed : ButtonState::Normal;
}

void Button::OnLateUpdate() {
  const ButtonState state = FindState();
  if (state != state_) ShowState(state_ = state, false);
  depth_.target = isHeld_ || !Interactable ? 1 : 0;  // flat as well as grey, for whoever can't tell colours
  if (depth_.IsSettled() && depth_.value == depth_.target) return;
  if (depth_.IsSettled()) {
    depth_.value = depth_.target;
  } else {
    depth_.Step(std::min(Time::RealDelta(), 0.05f));
  }
  Sink(depth_.value);
}

void Button::ShowState(ButtonState state, bool isAtOnce) {
  if (Face) Face->FadeTo(Colors.Of(state), isAtOnce ? 0 : Colors.FadeSeconds);
}

// The whole button gives way a little, and a raised plate goes down into the ground.
void Button::Sink(float depth) {
  Rect& rect = Place();
  rect.Swelling = 1 - 0.05f * depth;
  auto* panel = dynamic_cast<Panel*>(Face.Get());
  if (!panel || &panel->Owner() != &Owner()) return;
  panel->Sunk = glm::clamp(depth, 0.0f, 1.0f) * 0.8f;
  rect.Lift = -panel->Raised * panel->Sunk;
}

void Button::Enter(RectScope& scope) {
  if (!Interactable) scope.isDull = true;
}

}  // namespace engine
