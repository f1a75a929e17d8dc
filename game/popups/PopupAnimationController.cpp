/*
 * Shows a popup's panel with an animator clip, and hides it by a task that fades and moves it for
 * half a second. Each of the two stops the other before it begins. On weak devices the animator is
 * removed at creation, and hiding calls back at once.
 */
#include "game/popups/PopupAnimationController.h"

#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<PopupAnimationController> registeredPopupAnimationController;

constexpr float kHideSeconds = 0.5f;

}  // namespace

void PopupAnimationController::OnCreated() {
  if (!animator) return;
  if (WeakDevice::Is()) {
    animator->SetEnabled(false);  // else it takes its first pose, and leaves the popup small and pale
    engine::SceneObject::Destroy(*animator);
    animator = {};
  } else {
    animator->SetEnabled(true);
  }
}

void PopupAnimationController::PlayShowAnimation() {
  StopTask(hideAnimFrameTask);
  // A finished hide leaves alpha at 0 and the panel at its end position, so both are put back
  // first, also where no animator plays.
  if (canvasGroup) {
    canvasGroup->Alpha = 1;
    canvasGroup->Interactable = true;
  }
  if (rect) rect->Position.y = startEndYPos.x;
  if (!animator) return;
  animator->SetEnabled(true);
  animator->Play(showAnimName);
}

void PopupAnimationController::PlayHideAnimation(engine::Callback<> callback) {
  if (canvasGroup) canvasGroup->Interactable = false;  // another popup may be there already, and be pressed
  if (WeakDevice::Is()) return callback();
  if (animator) animator->SetEnabled(false);
  StopTask(hideAnimFrameTask);
  StartTask(hideAnimFrameTask, C_HideAnim(std::move(callback)));
}

engine::FrameTask PopupAnimationController::C_HideAnim(engine::Callback<> callback) {
  const float speed = std::abs(startEndYPos.y - startEndYPos.x) / kHideSeconds;
  co_await engine::NextFrame();
  for (float timer = 0; timer < kHideSeconds; co_await engine::NextFrame()) {
    timer += engine::Time::Delta();
    if (canvasGroup) canvasGroup->Alpha = std::max(0.0f, 1 - timer / kHideSeconds);
    if (!rect) continue;
    const float step = speed * engine::Time::Delta();
    // By default 300 units in 0.5 seconds make a speed of 600, so a frame of 0.02 seconds moves
    // 12. The clamp keeps the last step from passing the end.
    rect->Position.y += std::clamp(startEndYPos.y - rect->Position.y, -step, step);
  }
  if (canvasGroup) canvasGroup->Alpha = 0;
  if (rect) rect->Position.y = startEndYPos.y;
  callback();
}

}  // namespace game
