#pragma once

#include "engine/ui/Button.h"

namespace engine {

class ToggleGroup;

// A button that stays on until it is pressed again.
class Toggle : public Button {
 public:
  bool IsOn = false;            // how it begins
  Ref<SceneObject> Mark;        // shown while it is on
  Ref<ToggleGroup> Group;       // of which only one is on
  std::vector<Action> Changed;  // is given "true" or "false"

  static auto Fields() {
    return Button::Fields() +
           engine::Fields<&Toggle::IsOn, &Toggle::Mark, &Toggle::Group, &Toggle::Changed>();
  }
  static HandlerList Handlers() { return Button::Handlers() + engine::Handlers<&Toggle::Set>(); }

  // Tells of the change at once, as a press does.
  void Set(bool isOn);
  CallbackList<bool>& OnChange() { return onChange_; }

  void OnClicked(const Touch& touch) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ShowMark();

  CallbackList<bool> onChange_;
};

// Switches off the one that was on when another comes on. Does so only while it is active itself.
class ToggleGroup : public Component {
 public:
  bool AllowsNone = false;

  static auto Fields() { return engine::Fields<&ToggleGroup::AllowsNone>(); }

  void Add(Toggle& toggle) { toggles_.push_back(&toggle); }
  void Remove(Toggle& toggle) { std::erase(toggles_, Ref(&toggle)); }
  void SwitchOffOthers(const Toggle& toggle);

 private:
  std::vector<Ref<Toggle>> toggles_;
};

}  // namespace engine
