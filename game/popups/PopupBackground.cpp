#include "game/popups/PopupBackground.h"

#include "engine/scene/Facts.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/stage/StageEvents.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<PopupBackground> registeredPopupBackground;

constexpr float kFadeSeconds = 0.5f;

}  // namespace

void PopupBackground::OnStart() {
  EventCenter::RegisterEvent<SetPopupCanvasInteractableEvent, &PopupBackground::SetCanvasInteractable>(this);
  EventCenter::RegisterEvent<OnShowFirstPopupEvent, &PopupBackground::OnShowPopup>(this);
  EventCenter::RegisterEvent<OnShowPopUpWithoutLockMovementEvent,
                             &PopupBackground::OnShowPopupWithoutLockMovement>(this);
  EventCenter::RegisterEvent<OnCloseAllPopupEvent, &PopupBackground::OnCloseAllPopups>(this);
  EventCenter::RegisterEvent<OnHidePopupEvent, &PopupBackground::OnHidePopup>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &PopupBackground::Reset>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &PopupBackground::Reset>(this);
  engine::Input::OnTouch() += engine::Callback<const engine::Touch&>::To<&PopupBackground::OnTouch>(this);
  alpha = bgImage->Tint.a;
  bgImage->Tint.a = 0;
  engine::Facts::Add("dimmed", *this, [this] { return bgImage->Owner().IsActive() ? "yes" : "no"; });
}

void PopupBackground::SetInteractable(bool isInteractable) {
  canvasGroup->Interactable = isInteractable;
  btn->Interactable = isInteractable;
}

void PopupBackground::SetCanvasInteractable(SetPopupCanvasInteractableEvent& event) {
  StopTask(setInteractableFrameTask);
  SetInteractable(event.IsInteractable);
}

// From now on nothing behind it can be pressed. A second tap on the button that opened the popup doesn't
// close it, either: it can be closed once it is there.
void PopupBackground::OnShowPopup() {
  StopTask(setInteractableFrameTask);
  canvasGroup->Interactable = true;
  btn->Interactable = false;
  btn->Owner().SetActive(true);
  bgImage->Owner().SetActive(true);
  Fade(true);
}

void PopupBackground::OnShowPopupWithoutLockMovement() {
  SetInteractable(true);
}

// The same as a press on the catcher, which would keep the stick from him who may go on.
void PopupBackground::OnTouch(const engine::Touch& touch) {
  const bool isBesidePopup = BasePopup::IsAnyPopupOpened() && !bgImage->Owner().IsActive();
  if (touch.phase == engine::TouchPhase::Began && !touch.isOnWidget && isBesidePopup) {
    EventCenter::PostEvent<OnClickPopupBackground>();
  }
}

void PopupBackground::OnCloseAllPopups() {
  if (!IsRunning()) return;  // the game ends
  StopTask(setInteractableFrameTask);
  SetInteractable(false);
  Fade(false);
}

void PopupBackground::OnHidePopup() {
  if (canvasGroup->Interactable || !IsRunning()) return;
  StopTask(setInteractableFrameTask);
  StartTask(setInteractableFrameTask, SetInteractableLater());
}

engine::FrameTask PopupBackground::SetInteractableLater() {
  co_await engine::Frames(2);
  SetInteractable(true);
}

void PopupBackground::Reset() {
  StopTask(fadeFrameTask);
  FinishFade(false);
}

void PopupBackground::Fade(bool isIn) {
  StopTask(fadeFrameTask);
  StartTask(fadeFrameTask, C_FadeAnim(isIn));
}

// From where the last one has got to: a popup may open while another one closes.
engine::FrameTask PopupBackground::C_FadeAnim(bool isIn) {
  if (!WeakDevice::Is() && bgImage->Owner().IsActive()) {
    co_await engine::NextFrame();
    const float before = bgImage->Tint.a;
    const float after = isIn ? alpha : 0;
    for (float timer = 0; timer < kFadeSeconds; co_await engine::NextFrame()) {
      timer += engine::Time::Delta();
      bgImage->Tint.a = glm::mix(before, after, std::min(1.0f, timer / kFadeSeconds));
    }
  }
  FinishFade(isIn);
}

void PopupBackground::FinishFade(bool isIn) {
  bgImage->Tint.a = isIn ? alpha : 0;
  bgImage->Owner().SetActive(isIn);
  btn->Owner().SetActive(isIn);
  if (isIn) SetInteractable(true);
}

}  // namespace game
