#pragma once

#include <optional>

#include "engine/ui/RectPart.h"

namespace engine {

// What widgets are laid out on. One that stands alone fills the screen; one within another lifts what is
// below it to an order of its own.
class Canvas : public RectPart {
 public:
  // The higher is drawn over the lower, and gets the touches. Within another canvas: that one's, unless it is
  // said.
  std::optional<int> Order;
  // The size that the interface is made for; it grows and shrinks with the screen. `Match` 0 goes by the
  // width, 1 by the height, what lies between by a blend of both. Without it everything that fits the
  // reference fits the screen.
  glm::vec2 Reference{1080, 1920};
  std::optional<float> Match;
  // In units: on a narrow screen all gets smaller before less than that is there side by side.
  float LeastWidth = 0;

  static auto Fields() {
    return engine::Fields<&Canvas::Order, &Canvas::Reference, &Canvas::Match, &Canvas::LeastWidth>();
  }

  // Pixels a unit.
  virtual float ScaleFactor() const;
  // The nearest one at or above the object; none when there is none.
  static Canvas* Above(const SceneObject& object);
  bool IsNested() const;

  struct Start {
    RectScope scope;
    float distance = 0;  // the nearer is drawn over the farther
  };
  // None when nothing of it can be seen. Only asked when it stands alone.
  virtual std::optional<Start> Begin();

  void Fit(Rect& rect) override;
  void Enter(RectScope& scope) override;
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace engine
