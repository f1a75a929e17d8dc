#pragma once

#include "engine/ui/ScrollView.h"

namespace game {

// A scroll view that can be held still.
class CustomizeScrollRect : public engine::ScrollView {
 public:
  bool IsStopDrag = false;

  static auto Fields() { return ScrollView::Fields() + engine::Fields<&CustomizeScrollRect::IsStopDrag>(); }

  void OnDragBegan(const engine::Touch& touch) override;
  void OnDragged(const engine::Touch& touch, const glm::vec2& moved) override;
};

}  // namespace game
