#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Action.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Touch.h"

namespace engine {

// A value that is set by dragging, from the left of its rectangle to the right.
class Slider : public RectPart, public IPressable, public IDraggable {
 public:
  float Value = 0;
  float Least = 0;
  float Greatest = 1;
  bool IsWhole = false;
  bool Interactable = true;
  Ref<Bar> Filled;
  Ref<Rect> Knob;
  std::vector<Action> Changed;  // is given the value

  static auto Fields() {
    return engine::Fields<&Slider::Value, &Slider::Least, &Slider::Greatest, &Slider::IsWhole,
                          &Slider::Interactable, &Slider::Filled, &Slider::Knob, &Slider::Changed>();
  }
  static HandlerList Handlers() { return engine::Handlers<&Slider::Set>(); }

  void Set(float value);
  CallbackList<float>& OnChange() { return onChange_; }

  void OnPressed(const Touch& touch) override { Follow(touch); }
  void OnDragged(const Touch& touch, const glm::vec2& /*moved*/) override { Follow(touch); }
  void Arrange(Rect& rect) override;

 private:
  void Follow(const Touch& touch);

  CallbackList<float> onChange_;
};

}  // namespace engine
