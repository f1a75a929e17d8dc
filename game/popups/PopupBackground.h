/*
 * Holds the dimmed picture and the button that catches touches behind popups. Popup events show,
 * fade and lock them; one task fades the picture, another gives the input back two frames after a
 * popup is hidden.
 */
#pragma once

#include "engine/ui/Group.h"
#include "engine/ui/Widget.h"
#include "game/popups/PopupBackgroundButton.h"

namespace game {

struct SetPopupCanvasInteractableEvent;

// Dims what lies behind the popups, and closes them when it is touched.
class PopupBackground : public engine::Component {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::Widget> bgImage;
  engine::Ref<PopupBackgroundButton> btn;

  static auto Fields() {
    return engine::Fields<&PopupBackground::canvasGroup, &PopupBackground::bgImage, &PopupBackground::btn>();
  }

  void SetInteractable(bool isInteractable);

  void OnStart() override;

 private:
  void SetCanvasInteractable(SetPopupCanvasInteractableEvent& event);
  void OnShowPopup();
  void OnShowPopupWithoutLockMovement();
  void OnTouch(const engine::Touch& touch);
  void OnCloseAllPopups();
  void OnHidePopup();
  void Reset();
  void Fade(bool isIn);
  engine::FrameTask C_FadeAnim(bool isIn);
  engine::FrameTask SetInteractableLater();
  void FinishFade(bool isIn);

  // Stopped before a newer lock, or its late release would undo that.
  engine::TaskHandle setInteractableFrameTask;
  engine::TaskHandle fadeFrameTask;
  // Read before OnStart clears the tint; fading in ends at it.
  float alpha = 0;  // as the template has it
};

}  // namespace game
