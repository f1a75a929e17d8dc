#include "engine/ui/Button.h"

#include "engine/scene/Time.h"
#include "engine/ui/Group.h"
#include "engine/ui/Panel.h"

namespace engine {
namespace {

const Registered<Button> registeredButton;

constexpr float kShake = 700;  // units a second, to begin with

// False once it has come to rest.
bool Swing(Spring<float>& spring, float seconds) {
  if (spring.value == spring.target && spring.velocity == 0) return false;
  spring.Step(seconds);
  if (spring.IsSettled()) {
    spring.value = spring.target;
    spring.velocity = 0;
  }
  return true;
}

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
  if (CanBePressed()) return Click();
  if (!Interactable && Group::IsInteractable(Owner())) ShakeHead();
}

// Or whoever can't pay a price wonders whether he has hit it. What has no plate, such as the veil behind a
// popup, is no button to the eye.
void Button::ShakeHead() {
  const Panel* plate = Plate();
  if (plate && plate->Raised > 0) aside_.velocity = kShake;
}

void Button::OnEnabled() {
  if (!Face) Face = Find<Widget>();
  Rest();
  state_ = FindState();
  ShowState(state_, true);
}

void Button::OnDisabled() {
  Rest();
}

void Button::Rest() {
  isHeld_ = false;
  depth_.value = depth_.target = depth_.velocity = 0;
  aside_.value = aside_.velocity = 0;
  Move();
}

ButtonState Button::FindState() const {
  if (!Interactable) return ButtonState::Disabled;
  return isHeld_ ? ButtonState::Pressed : ButtonState::Normal;
}

void Button::OnLateUpdate() {
  const ButtonState state = FindState();
  if (state != state_) ShowState(state_ = state, false);
  depth_.target = isHeld_ || !Interactable ? 1 : 0;  // flat as well as grey, for whoever can't tell colours
  const float seconds = std::min(Time::RealDelta(), 0.05f);
  const bool isSinking = Swing(depth_, seconds);
  const bool isShaking = Swing(aside_, seconds);
  if (isSinking || isShaking) Move();
}

void Button::ShowState(ButtonState state, bool isAtOnce) {
  if (Face) Face->FadeTo(Colors.Of(state), isAtOnce ? 0 : Colors.FadeSeconds);
}

// The whole button gives way a little, and a raised plate goes down into the ground.
void Button::Move() {
  Rect& rect = Place();
  rect.Swelling = 1 - 0.05f * depth_.value;
  rect.Shift.x = aside_.value;
  Panel* plate = Plate();
  if (!plate) return;
  plate->Sunk = glm::clamp(depth_.value, 0.0f, 1.0f) * 0.8f;
  rect.Shift.y = -plate->Raised * plate->Sunk;
}

// What it stands out with, if that is its own.
Panel* Button::Plate() const {
  auto* panel = dynamic_cast<Panel*>(Face.Get());
  return panel && &panel->Owner() == &Owner() ? panel : nullptr;
}

void Button::Enter(RectScope& scope) {
  if (!Interactable) scope.isDull = true;
}

}  // namespace engine
