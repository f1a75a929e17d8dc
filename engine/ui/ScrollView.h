#pragma once

#include "engine/ui/Touch.h"
#include "engine/ui/Widget.h"

namespace engine {

// Shows a part of something larger that a finger moves. Content that fits stays at the top left.
class ScrollView : public RectPart, public IDraggable {
 public:
  Ref<Rect> Content;  // right below this one; the first there when nothing else is said
  bool Horizontal = false;
  bool Vertical = true;

  static auto Fields() {
    return engine::Fields<&ScrollView::Content, &ScrollView::Horizontal, &ScrollView::Vertical>();
  }
  static HandlerList Handlers() { return engine::Handlers<&ScrollView::ScrollToTop>(); }

  // Parts of the way: x from the left, y from the bottom, so that 1 is the top.
  glm::vec2 Position();
  void SetPosition(const glm::vec2& position);
  void ScrollToTop() { SetPosition({0, 1}); }
  // Brings a part of the content to the middle, or as near to it as that goes.
  void Reveal(Rect& part);
  glm::vec2 ViewSize() { return Place().Extent(); }
  glm::vec2 ContentSize() { return Content ? Content->Extent() : glm::vec2(0); }

  void OnDragBegan(const Touch& touch) override;
  void OnDragged(const Touch& touch, const glm::vec2& moved) override;
  void OnDragEnded(const Touch& touch) override;

  void OnCreated() override;
  void OnStart() override;
  void OnLateUpdate() override;
  void EnterBelow(RectScope& scope) override;

 private:
  // How far the content has been pulled off the edge of the view.
  glm::vec2 FindGap();
  void Move(const glm::vec2& way);

  glm::vec2 speed_{0};
  bool isDragged_ = false;
  bool isPlaced_ = false;  // by somebody who knows what is to be seen first
};

}  // namespace engine
