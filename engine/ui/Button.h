#pragma once

#include "engine/base/Callback.h"
#include "engine/motion/Steps.h"
#include "engine/scene/Action.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Widget.h"

namespace engine {

class Panel;

enum class ButtonState : uint8_t { Normal, Highlighted, Pressed, Selected, Disabled };

// What the widget's colours are multiplied with in each state.
struct ButtonColors {
  Color Normal{1, 1, 1, 1};
  Color Highlighted{1, 1, 1, 1};
  Color Pressed{0.93f, 0.93f, 0.96f, 1};
  Color Selected{1, 1, 1, 1};
  Color Disabled{1, 1, 1, 1};
  float FadeSeconds = 0.1f;

  static auto Fields() {
    return engine::Fields<&ButtonColors::Normal, &ButtonColors::Highlighted, &ButtonColors::Pressed,
                          &ButtonColors::Selected, &ButtonColors::Disabled, &ButtonColors::FadeSeconds>();
  }
  const Color& Of(ButtonState state) const;
};

// Something to press. Three things decide whether it can be: its object is active, the component is enabled,
// and it is interactable, which the groups above have a say in too. A disabled one is no button at all:
// touches go on to what is above it. One that isn't interactable takes them and shakes its head; it lies flat
// and has no colour.
class Button : public RectPart, public IPressable {
 public:
  bool Interactable = true;
  ButtonColors Colors;
  Ref<Widget> Face;  // what takes on the colours; the first widget of the object when nothing else is said
  std::vector<Action> Clicked;

  static auto Fields() {
    return engine::Fields<&Button::Interactable, &Button::Colors, &Button::Face, &Button::Clicked>();
  }
  static HandlerList Handlers() { return engine::Handlers<&Button::Click>(); }

  // After what content has it do.
  CallbackList<>& OnClick() { return onClick_; }
  // As if it had been pressed, whether it can be or not.
  void Click();
  bool CanBePressed() const;
  ButtonState State() const { return state_; }

  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;

  void OnEnabled() override;
  void OnLateUpdate() override;
  void OnDisabled() override;
  void Enter(RectScope& scope) override;

 protected:
  // How a state is shown. `isAtOnce` when the button has only just appeared.
  virtual void ShowState(ButtonState state, bool isAtOnce);
  ButtonState FindState() const;

 private:
  Panel* Plate() const;
  void Rest();
  void Move();
  void ShakeHead();

  CallbackList<> onClick_;
  ButtonState state_ = ButtonState::Normal;
  bool isHeld_ = false;
  Spring<float> depth_{.frequency = 5, .damping = 0.45f};
  Spring<float> aside_{.frequency = 7, .damping = 0.2f};
};

}  // namespace engine
