/*
 * Keeps an on state for a button and, with a group, turns the others off. Presses and groups both
 * go through Set, which ends at once when nothing changes.
 */
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

const Registered<Toggle> registeredToggle;
const Registered<ToggleGroup> registeredGroup;

}  // namespace

void Toggle::ShowMark() {
  if (Mark) Mark->SetActive(IsOn);
}

void Toggle::OnEnabled() {
  Button::OnEnabled();
  if (Group) Group->Add(*this);
  ShowMark();
}

void Toggle::OnDisabled() {
  Button::OnDisabled();
  if (Group) Group->Remove(*this);
}

void Toggle::OnClicked(const Touch& touch) {
  const bool mustStay = IsOn && Group && Group->IsRunning() && !Group->AllowsNone;
  if (!CanBePressed()) return;
  const Ref<Toggle> self = this;
  if (!mustStay) Set(!IsOn);
  if (self) Button::OnClicked(touch);
}

void Toggle::Set(bool isOn) {
  if (IsOn == isOn) return;
  IsOn = isOn;
  ShowMark();
  // An action may destroy this toggle, so `self` is asked before a member is used again.
  const Ref<Toggle> self = this;
  if (isOn && Group && Group->IsRunning()) Group->SwitchOffOthers(*this);
  Action::RunAll(Changed, isOn ? "true" : "false");
  if (self) onChange_(isOn);
}

void ToggleGroup::SwitchOffOthers(const Toggle& toggle) {
  // Over a copy: actions run by Set may enable or disable toggles, which changes toggles_.
  for (const Ref<Toggle>& other : std::vector(toggles_)) {
    if (other && other.Get() != &toggle) other->Set(false);
  }
}

}  // namespace engine
